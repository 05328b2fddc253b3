#include "engine/base/TimeScaleService.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/screens/ScreenTypes.hpp"
#include "game/screens/shop/PaymentPrompts.hpp"

void AddShopScreenTypes(ComponentTypes& types)
{
    types.Add<AdOrCurrencyPopup, Popup<AdOrCurrencyPopupPayload>, BasePopup>("AdOrCurrencyPopup");
    types.Add<PurchaseConfirmationPopup, Popup<PurchaseConfirmationPopupPayload>, BasePopup>(
        "PurchaseConfirmationPopup");
}
