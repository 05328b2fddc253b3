// A place whose button opens a screen: the trunk by the house, the store in town.
//
//     "PopupPlace": { "popup": "Skills", "payload": { "skillsPopupTab": "Companion" } }
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Json.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/EconomyIds.hpp"

class MuleService;
class Templates;
class VendorStoreService;

class PopupPlace : public Component
{
public:
    static void Describe(Fields<PopupPlace>& fields);

    std::any ReadPayload(Templates& templates, Problems& problems) const;

protected:
    void Awake() override;

private:
    void Refresh();
    void Open();

    Needed<VendorStoreService> _store;
    Needed<MuleService> _mules;
    Needed<Templates> _templates;
    Needed<EventManager> _events;
    PopupId _popup = PopupId::None;
    JsonText _payload;
    VendorId _vendor = VendorId::None;     // whose store it is; closed until the town opens
    Ref<GameObject> _vendorFigure;         // stands there while it is open
    CompanionId _mule = CompanionId::None; // whose place it is; of no use before it has joined
};
