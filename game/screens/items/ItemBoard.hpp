// Keeps the slots of a screen as the record has them, whoever changes it. What has gone from one slot to another glides
// there. Once a frame at most, and only where something is different. Trade and upgrades are heard.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Items.hpp"

class Feedbacks;
class ItemUpgradesService;
class ItemsService;
class UIItemSlot;
struct EquipmentData;

class ItemBoard : public Component
{
protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void OnAssigned(const ItemAssignedEvent& event);
    void OnRemoved(const ItemRemovedEvent& event);
    void OnUpgraded();
    void NoteChange() { _hasChanged = true; }
    void ShowChanges(const std::vector<UIItemSlot*>& slots);
    // What can be raised by a level, and where the player has something to learn.
    void ShowMarks(std::vector<UIItemSlot*> slots) const;
    bool CanUpgrade(const UIItemSlot* slot) const;
    const UIItemSlot* FindLesson(const std::vector<UIItemSlot*>& slots) const;

    Needed<ItemsService> _items;
    Needed<ItemUpgradesService> _upgrades;
    Needed<const EquipmentData> _record;
    Needed<EventManager> _events;
    Needed<Feedbacks> _feedbacks;
    bool _hasChanged = true; // something of the player's, his money included
};
