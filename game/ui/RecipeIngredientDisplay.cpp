#include "game/ui/RecipeIngredientDisplay.hpp"

#include "engine/base/Rounding.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

#include <ranges>

namespace
{
ItemAmount Times(const ItemAmount& item, int times)
{
    return {item.itemId, SaturateToInt(static_cast<std::int64_t>(item.amount) * times)};
}
} // namespace

void RecipeIngredientDisplay::Describe(Fields<RecipeIngredientDisplay>& fields)
{
    fields.Add<&RecipeIngredientDisplay::_button>("button").Optional();
}

void RecipeIngredientDisplay::Awake()
{
    ListenTo<ItemAssignedEvent, ItemRemovedEvent, CurrencyChangedEvent, AbstractRewardAmountChangedEvent>(
        *_events, *this, &RecipeIngredientDisplay::NoteChange);
    if (_button)
        _button->tapped.AddListener<&RecipeIngredientDisplay::OpenPlate>(this);
}

void RecipeIngredientDisplay::Follow(const std::variant<ItemAmount, CurrencyAmount, AbstractRewardAmount>& part)
{
    _part = part;
    _isPaid = false;
    Refresh();
}

void RecipeIngredientDisplay::ShowPaid(const ItemAmount& part)
{
    _part = part;
    _isPaid = true;
    CostCell::ShowPaid(part);
}

std::int64_t RecipeIngredientDisplay::CountOwned(const ItemAmount& part) const
{
    return _items->GetAmount(part.itemId);
}

std::int64_t RecipeIngredientDisplay::CountOwned(const CurrencyAmount& part) const
{
    return _currencies->GetAmount(part.currency);
}

std::int64_t RecipeIngredientDisplay::CountOwned(const AbstractRewardAmount& part) const
{
    return _rewards->GetAmount(part.abstractRewardId);
}

void RecipeIngredientDisplay::Refresh()
{
    if (_isPaid)
        return;
    const auto show = [this](const auto& part) {
        if (part.IsValid())
            Show(part, CountOwned(part));
    };
    std::visit(show, _part);
}

void RecipeIngredientDisplay::OpenPlate()
{
    if (const auto* const item = std::get_if<ItemAmount>(&_part); item && item->IsValid())
        _events->Ask(OpenPopup(ItemInfoPopupPayload{item->itemId}));
}

// --- all of them

void RecipeIngredientList::Describe(Fields<RecipeIngredientList>& fields)
{
    fields.Add<&RecipeIngredientList::_cell>("cell");
}

RecipeIngredientDisplay& RecipeIngredientList::GetCell(std::size_t index)
{
    const auto cells = GetObject().GetChildren();
    if (index >= cells.size())
        return _templates->Create<RecipeIngredientDisplay>(_cell, &GetObject());
    cells[index]->SetActive(true);
    return cells[index]->Get<RecipeIngredientDisplay>();
}

void RecipeIngredientList::HideCellsFrom(std::size_t index)
{
    for (GameObject* const cell : GetObject().GetChildren() | std::views::drop(index))
        cell->SetActive(false);
}

void RecipeIngredientList::Show(std::span<const ItemAmount> items, const CurrencyAmount& money, int times)
{
    std::size_t count = 0;
    for (const ItemAmount& item : items)
        GetCell(count++).Follow(Times(item, times));
    if (money.IsValid())
        GetCell(count++).Follow(money);
    HideCellsFrom(count);
}

void RecipeIngredientList::ShowPaid(std::span<const ItemAmount> items, int times)
{
    std::size_t count = 0;
    for (const ItemAmount& item : items)
        GetCell(count++).ShowPaid(Times(item, times));
    HideCellsFrom(count);
}

bool RecipeIngredientList::IsEnough() const
{
    return std::ranges::all_of(GetObject().GetChildren(), [](const GameObject* cell) {
        return !cell->IsActiveSelf() || cell->Get<RecipeIngredientDisplay>().IsEnough();
    });
}
