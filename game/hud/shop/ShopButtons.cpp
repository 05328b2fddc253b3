#include "game/hud/shop/ShopButtons.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/shop/offers/ShopService.hpp"

void ShopButton::Describe(Fields<ShopButton>& fields)
{
    fields.Add<&ShopButton::_shopPopupOpenReason>("openReason");
    fields.Add<&ShopButton::_shopSection>("section");
}

void ShopButton::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&ShopButton::Open>(this);
}

void ShopButton::Open()
{
    if (_shop->GetIsFeatureUnlocked().GetValue() && !_popups->IsPopupActive(PopupId::Shop))
        _events->Ask(OpenPopup(ShopPopupPayload{_shopPopupOpenReason, _shopSection}));
}

void ShopMainButton::Describe(Fields<ShopMainButton>& fields)
{
    fields.Add<&ShopMainButton::_newBadge>("newBadge");
    fields.Add<&ShopMainButton::_freeBadge>("freeBadge");
}

void ShopMainButton::Awake()
{
    if (!_shop->GetIsFeatureUnlocked().GetValue())
        _hidden = HideHud(*_events, {HUDGroupId::Shop});
    _shop->GetIsFeatureUnlocked().Bind(*this, [this] { _hidden.Release(); }, false);
    _shop->GetIsAnyFreeItemAvailable().Bind<&ShopMainButton::ShowBadges>(this);
    _shop->GetIsAnyNewItemAvailable().Bind<&ShopMainButton::ShowBadges>(this);
}

void ShopMainButton::ShowBadges()
{
    const bool isNew = _shop->GetIsAnyNewItemAvailable().GetValue();
    _newBadge->SetActive(isNew);
    _freeBadge->SetActive(!isNew && _shop->GetIsAnyFreeItemAvailable().GetValue());
}
