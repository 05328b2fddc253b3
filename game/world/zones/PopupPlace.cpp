#include "game/world/zones/PopupPlace.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/contracts/HeroPopups.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/progression/VendorStoreService.hpp"

void PopupPlace::Enter(ComponentTypes& types)
{
    types.Add<PopupPlace>("PopupPlace");
}

void PopupPlace::Describe(Fields<PopupPlace>& fields)
{
    fields.Add<&PopupPlace::_popup>("popup");
    fields.Add<&PopupPlace::_vendor>("vendor");
    fields.Add<&PopupPlace::_skills>("skills");
}

void PopupPlace::Construct(VendorStoreService& store, EventManager& events)
{
    _store = &store;
    _events = &events;
}

void PopupPlace::Awake()
{
    Refresh();
    GetObject().Get<ManualInteractable>().used.AddListener<&PopupPlace::Open>(this);
    _events->AddListener<&PopupPlace::OnGameAction>(this);
}

void PopupPlace::Refresh()
{
    GetObject().Get<ManualInteractable>().canInteract = _vendor == VendorId::None || _store->IsFeatureUnlocked();
}

void PopupPlace::Open()
{
    if (_vendor != VendorId::None)
        _events->Raise(RequestPopupEvent(_popup, VendorStorePopupPayload{_vendor}));
    else if (_skills != SkillsPopupTab::None)
        _events->Raise(RequestPopupEvent(_popup, SkillsPopupPayload{_skills}));
    else
        _events->Raise(RequestPopupEvent(_popup, {}));
}
