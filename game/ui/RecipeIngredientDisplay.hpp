// A part of a price beside what the player has of it (`item-cost`, `book-need`). It follows every change, counting at
// most once a frame and only while it can be seen. A tap on an item opens its plate.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Refreshing.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/ui/CostCell.hpp"

#include <variant>

class Button;
class IPlayerCurrencyService;
class ItemsService;
class RewardService;

class RecipeIngredientDisplay : public Refreshing<CostCell>
{
public:
    static void Describe(Fields<RecipeIngredientDisplay>& fields);

    void Follow(const std::variant<ItemAmount, CurrencyAmount, AbstractRewardAmount>& part);
    void ShowPaid(const ItemAmount& part);

protected:
    void Awake() override;
    void Refresh() override;

private:
    std::int64_t CountOwned(const ItemAmount& part) const;
    std::int64_t CountOwned(const CurrencyAmount& part) const;
    std::int64_t CountOwned(const AbstractRewardAmount& part) const;
    void OpenPlate();

    Needed<ItemsService> _items;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<RewardService> _rewards;
    Needed<EventManager> _events;
    Ref<Button> _button;
    std::variant<ItemAmount, CurrencyAmount, AbstractRewardAmount> _part;
    bool _isPaid = false;
};

// All that something takes, a cell each, the money last. The cells are used again for the next recipe.
class RecipeIngredientList : public Component
{
public:
    static void Describe(Fields<RecipeIngredientList>& fields);

    void Show(std::span<const ItemAmount> items, const CurrencyAmount& money = {}, int times = 1);
    // What is being made took this much.
    void ShowPaid(std::span<const ItemAmount> items, int times);
    // The player has all of it.
    bool IsEnough() const;

private:
    RecipeIngredientDisplay& GetCell(std::size_t index);
    void HideCellsFrom(std::size_t index);

    Needed<Templates> _templates;
    TemplateName _cell;
};
