#include "game/ui/RecipeIngredientDisplay.hpp"

#include "engine/base/Rounding.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

void RecipeIngredientDisplay::Describe(Fields<RecipeIngredientDisplay>& fields)
{
    fields.Add<&RecipeIngredientDisplay::_button>("button").Optional();
}

void RecipeIngredientDisplay::Awake()
{
    _events->AddListener<&RecipeIngredientDisplay::OnItemsAdded>(this);
    _events->AddListener<&RecipeIngredientDisplay::OnItemsRemoved>(this);
    _events->AddListener<&RecipeIngredientDisplay::OnMoney>(this);
    _events->AddListener<&RecipeIngredientDisplay::OnReward>(this);
    if (_button)
        _button->tapped.AddListener<&RecipeIngredientDisplay::OpenPlate>(this);
}

void RecipeIngredientDisplay::Follow(const ItemAmount& item, const CurrencyAmount& money,
                                     const AbstractRewardAmount& reward)
{
    _item = item;
    _money = money;
    _reward = reward;
    Refresh();
}

void RecipeIngredientDisplay::OnItemsAdded(const ItemAssignedEvent& event)
{
    if (event.itemId == _item.itemId)
        NoteChange();
}

void RecipeIngredientDisplay::OnItemsRemoved(const ItemRemovedEvent& event)
{
    if (event.itemId == _item.itemId)
        NoteChange();
}

void RecipeIngredientDisplay::OnMoney(const CurrencyChangedEvent& event)
{
    if (event.currency == _money.currency)
        NoteChange();
}

void RecipeIngredientDisplay::OnReward(const AbstractRewardAmountChangedEvent& event)
{
    if (event.abstractRewardId == _reward.abstractRewardId)
        NoteChange();
}

void RecipeIngredientDisplay::Refresh()
{
    if (_item.IsValid())
        Show(_item, _items->GetAmount(_item.itemId));
    else if (_money.IsValid())
        Show(_money, _currencies->GetAmount(_money.currency));
    else if (_reward.IsValid())
        Show(_reward, _rewards->GetAmount(_reward.abstractRewardId));
}

void RecipeIngredientDisplay::OpenPlate()
{
    if (_item.IsValid())
        _events->Ask(OpenPopup(ItemInfoPopupPayload{_item.itemId}));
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

void RecipeIngredientList::Show(std::span<const ItemAmount> items, const CurrencyAmount& money, int times)
{
    std::size_t count = 0;
    for (const ItemAmount& item : items)
        GetCell(count++).Follow(ItemAmount{item.itemId, SaturateToInt(static_cast<std::int64_t>(item.amount) * times)});
    if (money.IsValid())
        GetCell(count++).Follow(money);
    for (std::size_t i = count; i < GetObject().GetChildren().size(); ++i)
        GetObject().GetChildren()[i]->SetActive(false);
}

bool RecipeIngredientList::IsEnough() const
{
    return std::ranges::all_of(GetObject().GetChildren(), [](const GameObject* cell) {
        return !cell->IsActiveSelf() || cell->Get<RecipeIngredientDisplay>().IsEnough();
    });
}
