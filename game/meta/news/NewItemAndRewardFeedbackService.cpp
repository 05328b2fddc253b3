#include "game/meta/news/NewItemAndRewardFeedbackService.hpp"

#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/NewFeedback.hpp"
#include "game/playerdata/items/ItemsService.hpp"

void NewItemAndRewardFeedbackService::Construct()
{
    _events->AddListener<&NewItemAndRewardFeedbackService::OnAssigned>(this);
    _events->AddListener<&NewItemAndRewardFeedbackService::OnAutoEquipped>(this);
    _events->AddListener<&NewItemAndRewardFeedbackService::OnRewardChanged>(this);
    _events->AddListener<&NewItemAndRewardFeedbackService::OnHorseBought>(this);
}

void NewItemAndRewardFeedbackService::OnAssigned(const ItemAssignedEvent& event)
{
    if (event.slot.container == ItemContainerType::Saddlebag && event.isNew)
        Announce(event.itemId);
}

void NewItemAndRewardFeedbackService::OnAutoEquipped(const ItemAutoEquippedEvent& event)
{
    Announce(event.itemId);
}

void NewItemAndRewardFeedbackService::Announce(ItemId item)
{
    if (const ItemInfo info = _items->GetInfo(item); info && info.item->showNewFeedback)
        _news->Show(Attention::NewItem, {std::string(NameOf(item)), info.item->nameIdentifier, HUDGroupId::Equipment})
            .IgnoreErrors();
}

void NewItemAndRewardFeedbackService::OnRewardChanged(const AbstractRewardAmountChangedEvent& event)
{
    const AbstractRewardRow* const row = _config->abstractRewards.Find(event.abstractRewardId);
    if (event.GetDelta() >= 0 && row && row->showNewFeedback)
        _news
            ->Show(Attention::NewItem,
                   {std::string(NameOf(event.abstractRewardId)), row->nameIdentifier, HUDGroupId::Equipment, true})
            .IgnoreErrors();
}

// His first one is nothing new, and one that came as a reward is announced as that.
void NewItemAndRewardFeedbackService::OnHorseBought(const HorseBoughtEvent& event)
{
    if (const HorseRow* const horse = _config->horses.Find(event.horseId); horse && horse->upgradePrice.amount > 0)
        _news
            ->Show(Attention::NewItem, {.picture = std::string(NameOf(event.horseId)) + "_UI",
                                        .nameIdentifier = horse->nameIdentifier,
                                        .place = HUDGroupId::Experience,
                                        .isFeature = true, // he has saved for it for hours
                                        .size = 1.7f})
            .IgnoreErrors();
}
