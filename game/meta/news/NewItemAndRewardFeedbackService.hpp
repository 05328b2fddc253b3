// Announces what is worth a moment of its own: the items and special rewards whose rows say so, and every horse.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/ids/ItemIds.hpp"

class Config;
class INewFeedbackService;
class ItemsService;
struct AbstractRewardAmountChangedEvent;
struct HorseBoughtEvent;
struct ItemAssignedEvent;
struct ItemAutoEquippedEvent;

class NewItemAndRewardFeedbackService : public Owner
{
public:
    void Construct();

private:
    void OnAssigned(const ItemAssignedEvent& event);
    void OnAutoEquipped(const ItemAutoEquippedEvent& event);
    void OnRewardChanged(const AbstractRewardAmountChangedEvent& event);
    void OnHorseBought(const HorseBoughtEvent& event);
    void Announce(ItemId item);

    Needed<EventManager> _events;
    Needed<const ItemsService> _items;
    Needed<const Config> _config;
    Needed<INewFeedbackService> _news;
};
