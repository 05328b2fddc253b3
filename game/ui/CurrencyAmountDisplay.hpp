// So much of a currency, with its icon: a price, a fee, what somebody has (`plate-currency`, `button-price`).
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/Amounts.hpp"

class UiImage;
class UiStates;
class UiText;

// Gems look different from all other money, and so does what costs nothing.
DEFINE_ENUM(PriceLook, Gems, Money, Free);

class CurrencyAmountDisplay : public Component
{
public:
    static void Describe(Fields<CurrencyAmountDisplay>& fields);

    // Written in full: a price is never shortened.
    void Setup(const CurrencyAmount& amount);
    void UpdateCurrency(Currency currency);
    void UpdateAmount(std::int64_t amount);

private:
    Ref<UiImage> _icon;
    Ref<UiText> _text;
    Ref<UiStates> _look;
};
