#include "engine/scene/ComponentTypes.hpp"
#include "game/screens/ScreenTypes.hpp"
#include "game/screens/shop/OfferPopups.hpp"
#include "game/screens/shop/PaymentPrompts.hpp"
#include "game/screens/shop/ShopCards.hpp"
#include "game/screens/shop/ShopPopup.hpp"

void AddShopScreenTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<ShopPopupSettings, SettingsAsset>("ShopPopupSettings");
    types.List<AdOrCurrencyPopup, PurchaseConfirmationPopup, LackOfResourcesPopup, NotEnoughHardCurrencyPopup,
               PremiumHorseTrialPopup, CelebrationPopup, CompensationGiftPopup, LoadingScreen, OfferPurchaseButton,
               OfferPlateDisplay, SuperHorseOfferPopup, SuperMuleOfferPopup, SuperSaddlebagOfferPopup,
               ShopPopupTabButton, ShopPopup, ShopCurrencyPackDisplay, ShopOfferDisplay, ShopOfferItemRewardDisplay,
               ShopOfferPlatePopup>();
}
