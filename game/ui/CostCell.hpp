// What something takes, and whether the player has it (`item-cost`, `missing`).
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/Amounts.hpp"

class UiImage;
class UiStates;
class UiText;

DEFINE_ENUM(CostState, Enough, Missing);

class CostCell : public Component
{
public:
    using Base = CostCell;
    static void Describe(Fields<CostCell>& fields);

    // "18/12": eighteen are there, twelve are needed. Money says only what is needed.
    void Show(const CurrencyAmount& needed, std::int64_t owned);
    void Show(const ItemAmount& needed, std::int64_t owned);
    void Show(const AbstractRewardAmount& needed, std::int64_t owned);
    // It is paid already, whatever is left.
    void ShowPaid(const ItemAmount& paid) { Show(NameOf(paid.itemId), std::to_string(paid.amount), true); }
    // Only how much is missing.
    void ShowMissing(std::string_view sprite, std::int64_t amount) { Show(sprite, std::to_string(amount), false); }

    bool IsEnough() const { return _isEnough; }

private:
    void Show(std::string_view sprite, std::string_view text, bool isEnough);

    Ref<UiImage> _icon;
    Ref<UiText> _amount;
    Ref<UiStates> _states;
    bool _isEnough = false;
};
