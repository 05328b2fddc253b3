#include "engine/scene/ComponentTypes.hpp"
#include "game/screens/ScreenTypes.hpp"
#include "game/screens/shop/AdOrCurrencyPopup.hpp"
#include "game/screens/shop/CelebrationPopup.hpp"
#include "game/screens/shop/CompensationGiftPopup.hpp"
#include "game/screens/shop/LackOfResourcesPopup.hpp"
#include "game/screens/shop/LoadingScreen.hpp"
#include "game/screens/shop/NotEnoughHardCurrencyPopup.hpp"
#include "game/screens/shop/OfferPlateDisplay.hpp"
#include "game/screens/shop/OfferPopupBase.hpp"
#include "game/screens/shop/PremiumHorseTrialPopup.hpp"
#include "game/screens/shop/PurchaseConfirmationPopup.hpp"
#include "game/screens/shop/ShopCards.hpp"
#include "game/screens/shop/ShopOfferPlatePopup.hpp"
#include "game/screens/shop/ShopPopup.hpp"
#include "game/screens/shop/SuperHorseOfferPopup.hpp"
#include "game/screens/shop/SuperMuleOfferPopup.hpp"
#include "game/screens/shop/SuperSaddlebagOfferPopup.hpp"

void AddShopScreenTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<ShopPopupSettings, SettingsAsset>("ShopPopupSettings");
    types.List<AdOrCurrencyPopup, PurchaseConfirmationPopup, LackOfResourcesPopup, NotEnoughHardCurrencyPopup,
               PremiumHorseTrialPopup, CelebrationPopup, CompensationGiftPopup, LoadingScreen, OfferPurchaseButton,
               OfferPlateDisplay, SuperHorseOfferPopup, SuperMuleOfferPopup, SuperSaddlebagOfferPopup,
               ShopPopupTabButton, ShopPopup, ShopCurrencyPackDisplay, ShopOfferDisplay, ShopOfferItemRewardDisplay,
               ShopOfferPlatePopup>();
}
