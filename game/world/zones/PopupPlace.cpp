#include "game/world/zones/PopupPlace.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/core/popups/PopupPayload.hpp"
#include "game/playerdata/mule/MuleService.hpp"
#include "game/progression/VendorStoreService.hpp"

void PopupPlace::Describe(Fields<PopupPlace>& fields)
{
    fields.Add<&PopupPlace::_popup>("popup");
    fields.Add<&PopupPlace::_payload>("payload");
    fields.Add<&PopupPlace::_vendor>("vendor");
    fields.Add<&PopupPlace::_vendorFigure>("vendorFigure").Optional();
    fields.Add<&PopupPlace::_mule>("mule");
}

void PopupPlace::Awake()
{
    Refresh();
    GetObject().Get<ManualInteractable>().used.AddListener<&PopupPlace::Open>(this);
    ListenTo<GameActionTriggeredEvent>(*_events, *this, &PopupPlace::Refresh);
}

void PopupPlace::Refresh()
{
    const bool isOpen = _vendor == VendorId::None || _store->IsFeatureUnlocked();
    GetObject().Get<ManualInteractable>().canInteract =
        isOpen && (_mule == CompanionId::None || _mules->IsUnlocked(_mule));
    if (_vendorFigure)
        _vendorFigure->SetActive(isOpen);
}

std::any PopupPlace::ReadPayload(Templates& templates, Problems& problems) const
{
    return _vendor == VendorId::None ? ReadPopupPayload(templates, _popup, _payload.text, problems)
                                     : VendorStorePopupPayload{_vendor};
}

void PopupPlace::Open()
{
    Problems problems(GetObject().GetPath());
    const std::any payload = ReadPayload(*_templates, problems);
    problems.Log();
    _events->Ask(RequestPopupEvent(_popup, payload));
}
