// Every popup of the game. The numbers are in saved records: never change one.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define POPUP_IDS(X) \
    X(None, 0) X(LevelUp, 363694) X(Workshop, 461546) X(Inventory, 252511) X(ItemInfo, 594486) \
    X(NonPlayerEntityInfo, 847209) X(VendorStore, 283493) X(Equipment, 539872) X(SuperHorseOffer, 501952) \
    X(SuperSaddlebagOffer, 516559) X(Celebration, 92745) X(Notebook, 665880) X(BuildingUpgrade, 847987) \
    X(Dialog, 942421) X(BossLevelTimerFinished, 456541) X(BossDefeated, 321887) X(CompensationGift, 180646) \
    X(DeadScreen, 674230) X(ConfirmationPopup, 936869) X(PurchaseConfirmationPopup, 546834) \
    X(SettingsPopup, 412251) X(HorseCollection, 592773) X(Skills, 754211) X(ResourcesClaim, 749041) \
    X(WorldMap, 990543) X(SuperMuleOffer, 837245) X(PremiumHorseTrialPopup, 769235) X(WelcomeBack, 730342) \
    X(CaveLevelTimerFinished, 563218) X(LuckySpinner, 957419) X(Shop, 448299) X(LackOfResources, 928733) \
    X(NotEnoughHardCurrency, 989979) X(ShopOfferPlate, 503287) X(AdOrCurrency, 918372) X(DailyTasks, 937516) \
    X(RateMe, 614873) X(RateMeFeedback, 281956)
DEFINE_IDS(PopupId, POPUP_IDS);
// clang-format on
