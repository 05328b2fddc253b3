// Announces the items and special rewards that are worth a moment of their own: those whose rows say so.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/ids/ItemIds.hpp"

class Config;
class INewFeedbackService;
class ItemsService;
struct AbstractRewardAmountChangedEvent;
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
    void Announce(ItemId item);

    Needed<EventManager> _events;
    Needed<const ItemsService> _items;
    Needed<const Config> _config;
    Needed<INewFeedbackService> _news;
};
