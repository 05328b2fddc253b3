// Money, trade, crafting and the shop. The numbers are in saved records: never change one.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define CURRENCY_IDS(X) \
    X(None, 0) X(Coins, 160078) X(Special, 558504) X(Special2, 694276) X(HardCurrency, 607059)
// 0 is None and not a currency, so a zeroed field does not pass for Coins.
DEFINE_IDS(Currency, CURRENCY_IDS);

#define ABSTRACT_REWARD_IDS(X) \
    X(None, 0) X(NoAds, 252486) X(HellStallion, 307020) X(SuperSaddlebag, 337733) X(SuperMule, 111251) \
    X(PortalAmulet, 954713) X(HellBike, 907846) X(BlueprintHat, 205616) X(BlueprintJacket, 172285) \
    X(BlueprintBoots, 753966) X(BlueprintWeapon, 991432) X(BlueprintTool, 175942)
DEFINE_IDS(AbstractRewardId, ABSTRACT_REWARD_IDS);

#define CRAFTER_CATEGORY_IDS(X) \
    X(None, 0) X(Tool, 585685) X(Clothing, 654234) X(Weapon, 849432) X(Saw, 927344) X(Forge, 839902) \
    X(Loom, 758322) X(Workbench, 735281) X(Loot, 514234)
// Tool, Clothing and Weapon are names in ItemType too, but the numbers do not agree: Clothing is
// 654234 here, which is Weapon there, and Weapon is 849432 here, which is Material there. A cast
// between the two would compile and give the wrong kind.
DEFINE_IDS(CrafterCategory, CRAFTER_CATEGORY_IDS);

#define CRAFTER_IDS(X) X(None, 0) X(Workbench, 345621) X(Workshop, 737345) X(Caretakers, 112343)
// A number means something only together with its type: 737345 is Workshop here, GeneralStore in
// VendorId and JourneyMissionCompleted in GameActionType.
DEFINE_IDS(CrafterId, CRAFTER_IDS);

#define VENDOR_IDS(X) X(None, 0) X(GeneralStore, 737345) X(TestStore, 345621)
DEFINE_IDS(VendorId, VENDOR_IDS);

#define OFFER_IDS(X) \
    X(None, 0) X(SuperSaddlebagOffer, 784219) X(SuperHorseOffer, 303534) X(SuperMuleOffer, 672034)
DEFINE_IDS(OfferId, OFFER_IDS);

#define PURCHASE_IDS(X) \
    X(None, 0) \
    X(SpecialOffer1, 738834) X(SpecialOffer2, 335144) X(SpecialOffer3, 129165) X(SpecialOffer4, 799570) \
    X(SpecialOffer5, 740035) X(SpecialOffer6, 869490) X(SpecialOffer7, 611017) X(SpecialOffer8, 759428) \
    X(SpecialOffer9, 645321) X(SpecialOffer10, 876243) X(SpecialOffer11, 141408) X(SpecialOffer12, 863198) \
    X(GemsPack1, 763405) X(GemsPack2, 539136) X(GemsPack3, 714221) X(GemsPack4, 849315) X(GemsPack5, 760521) \
    X(GemsPack6, 965799) X(GemsPack7, 998409) X(GemsPack8, 356046) X(GemsPack9, 464281) X(GemsPack10, 813326) \
    X(GemsPack11, 348320) X(GemsPack12, 501889) X(GemsPack13, 194930) X(GemsPack14, 248710) X(GemsPack15, 295937)
// The numbers do not follow the count in the names: GemsPack13 is 194930 and GemsPack1 is 763405,
// so sorting by number would put the thirteenth pack before the first.
DEFINE_IDS(PurchaseId, PURCHASE_IDS);

// What a purchase pays out by.
#define PURCHASE_TYPE_IDS(X) X(None, 0) X(OldOffer, 868435) X(ShopCurrencyPack, 855509) X(ShopOffer, 416555)
// ShopCurrencyPack and ShopOffer are also reasons in RewardChangeReason, under other numbers:
// ShopOffer is 416555 here and 967631 there.
DEFINE_IDS(PurchaseType, PURCHASE_TYPE_IDS);

// Where a purchase was begun.
#define PURCHASE_REASON_IDS(X) \
    X(None, 0) X(Shop, 519810) X(Forced, 284640) X(Shortcut, 151517) X(Trial, 516854) X(Stables, 565556) \
    X(Yard, 378321) X(Inventory, 100664) X(Building, 573393)
// None is the 0 that OfferPopupPayload starts with, so a purchase whose origin was not filled in
// can be told from one begun in the Shop.
DEFINE_IDS(PurchaseReason, PURCHASE_REASON_IDS);
// clang-format on
