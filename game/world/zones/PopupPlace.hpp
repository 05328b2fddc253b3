// A place whose button opens a screen: the trunk by the house, the store in town.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ids/EconomyIds.hpp"
#include "game/contracts/ids/HeroIds.hpp"

class VendorStoreService;

class PopupPlace : public Component
{
public:
    static void Describe(Fields<PopupPlace>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(VendorStoreService& store, EventManager& events);

protected:
    void Awake() override;

private:
    void OnGameAction(const GameActionTriggeredEvent&) { Refresh(); }
    void Refresh();
    void Open();

    VendorStoreService* _store = nullptr;
    EventManager* _events = nullptr;
    PopupId _popup = PopupId::None;
    VendorId _vendor = VendorId::None;             // whose store it is; closed until the town opens
    SkillsPopupTab _skills = SkillsPopupTab::None; // the tab of the skills that it opens on
};
