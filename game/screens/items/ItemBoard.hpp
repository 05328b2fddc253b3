// Keeps the slots of a screen as the record has them, whoever changes it. What has gone from one slot to another glides
// there. Trade and upgrades are heard.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Refreshing.hpp"
#include "game/contracts/Items.hpp"

class Feedbacks;
class IPlayerJourney;
class ItemUpgradesService;
class ItemsService;
class UIItemSlot;
struct EquipmentData;

class ItemBoard : public Refreshing<>
{
protected:
    void Awake() override;
    void Refresh() override;

private:
    void OnAssigned(const ItemAssignedEvent& event);
    void OnRemoved(const ItemRemovedEvent& event);
    void OnUpgraded();
    void ShowChanges(const std::vector<UIItemSlot*>& slots);
    // What can be raised by a level, and where the player has something to learn.
    void ShowMarks(std::vector<UIItemSlot*> slots) const;
    bool CanUpgrade(const UIItemSlot* slot) const;
    const UIItemSlot* FindLesson(const std::vector<UIItemSlot*>& slots) const;

    Needed<ItemsService> _items;
    Needed<ItemUpgradesService> _upgrades;
    Needed<const IPlayerJourney> _journey;
    Needed<const EquipmentData> _record;
    Needed<EventManager> _events;
    Needed<Feedbacks> _feedbacks;
};
