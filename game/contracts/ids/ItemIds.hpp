// What can be carried, worn and shot. The numbers are in saved records: never change one.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define ITEM_IDS(X) \
    X(None, 0) \
    X(Hide_Common, 427054) X(Hide_Rare, 605572) X(Hide_Epic, 988835) \
    X(Wool_Common, 943173) X(Wool_Rare, 179014) X(Wool_Epic, 230075) \
    X(Feather_Common, 631075) X(Feather_Rare, 245147) X(Feather_Epic, 724707) \
    X(Tail_Common, 969808) X(Tail_Rare, 103196) X(Tail_Epic, 523743) \
    X(Skunk1Loot0, 796806) X(Skunk2Loot0, 836942) X(Skunk3Loot0, 546157) \
    X(Armadillo1Loot0, 129587) X(Armadillo2Loot0, 878955) X(Armadillo3Loot0, 417133) \
    X(BigHorn1Loot0, 672829) X(BigHorn2Loot0, 969198) X(BigHorn3Loot0, 687270) \
    X(Stegosaurus1Loot0, 317237) X(Stegosaurus2Loot0, 675643) X(Stegosaurus3Loot0, 811157) \
    X(Triceratops1Loot0, 979297) X(Triceratops2Loot0, 914065) X(Triceratops3Loot0, 884842) \
    X(LynxLoot0, 647534) X(LynxBigLoot0, 125974) X(CoyoteLoot0, 425885) X(CoyoteBigLoot0, 947066) \
    X(WolfLoot0, 753506) X(WolfBigLoot0, 978658) X(BearLoot0, 304078) X(BearBigLoot0, 340727) X(SnakeLoot0, 453927) \
    X(SnakeBigLoot0, 446413) X(PumaLoot0, 605458) X(PumaBigLoot0, 403851) X(VelociraptorLoot0, 289153) \
    X(VelociraptorBigLoot0, 334667) X(SabretoothLoot0, 453373) X(SabretoothBigLoot0, 699332) \
    X(BanditBandana, 737027) X(MasterKey, 485656) X(RaptorMojo, 426671) X(MeatSteak, 594465) X(Peanuts, 998942) \
    X(GrilledSteak, 772583) X(GrilledChicken, 795838) X(WaterCanteen, 626649) X(Water, 977627) X(Milk, 487432) \
    X(Whiskey, 372408) X(Rune1, 335857) \
    X(MapFragmentPrairies, 492510) X(MapFragmentMountains, 456712) X(MapFragmentDesert, 342953) \
    X(DynamitePrairies, 910983) X(DynamiteMountains, 572528) X(DynamiteDesert, 904000) X(GemJungle, 925680) \
    X(Nails, 3011312) X(Thread, 516225) X(Twigs, 684977) X(Wood, 852968) \
    X(WoodLog_Mountains, 840858) X(WoodLog_Desert, 920704) X(WoodLog_Jungle, 142204) \
    X(Stone, 787092) X(IronNugget, 226230) X(CopperNugget, 711304) X(AdamantiteNugget, 221456) \
    X(MushroomGreen, 900520) X(MushroomBlue, 643297) X(MushroomRed, 670009) X(MushroomYellow, 355884) \
    X(Hand1, 239712) \
    X(Pick1, 284505) X(Pick2, 645788) X(Pick3, 341159) X(Pick4, 874454) \
    X(Axe1, 735163) X(Axe2, 881986) X(Axe3, 994549) X(Axe4, 233118) \
    X(Lasso1, 101899) X(Lasso2, 651568) X(Lasso3, 149314) X(Lasso4, 276051) \
    X(Weapon1, 543764) X(Weapon2, 772313) X(Weapon3, 243458) X(Weapon4, 766559) X(Weapon5, 670333) \
    X(Weapon6, 825861) \
    X(GiftWeapon1, 398152) \
    X(BossWeapon1, 495044) X(BossWeapon2, 343799) X(BossWeapon3, 105248) \
    X(Knife1, 434566) X(Knife2, 221930) X(Knife3, 838312) \
    X(Bow1, 285007) X(Bow2, 530441) X(Bow3, 828195) X(Bow4, 230318) \
    X(Shotgun1, 748927) X(Shotgun2, 757056) X(Shotgun3, 768791) X(Shotgun4, 987926) \
    X(Rifle1, 562466) X(Rifle2, 327354) X(Arrow1, 615877) X(Bullet1, 790541) \
    X(Hat0, 515023) X(Hat1, 927013) X(Hat2, 614015) X(Hat3, 655698) X(Hat4, 175513) X(Hat5, 343262) X(Hat6, 304937) \
    X(Hat7, 514998) X(Hat8, 644421) X(Hat9, 904295) \
    X(Jacket0, 795124) X(Jacket1, 259478) X(Jacket2, 756991) X(Jacket3, 715375) X(Jacket4, 705698) \
    X(Jacket5, 177523) X(Jacket6, 214203) X(Jacket7, 912959) X(Jacket8, 839215) \
    X(Boots0, 278895) X(Boots1, 102450) X(Boots2, 723119) X(Boots3, 946509) X(Boots4, 488233) X(Boots5, 563254) \
    X(Boots6, 219177) X(Boots7, 643420) X(Boots8, 143817) \
    X(Leather_Common, 940613) X(Leather_Rare, 306587) X(Leather_Epic, 894420) \
    X(WoolFabric_Common, 344771) X(WoolFabric_Rare, 796690) X(WoolFabric_Epic, 390602) \
    X(WoodPlank_Prairies, 760515) X(WoodPlank_Mountains, 357169) X(WoodPlank_Desert, 465243) \
    X(WoodPlank_Jungle, 222340) \
    X(StoneBlock, 297737) X(CopperIngot, 311132) X(IronIngot, 913768) X(AdamantiteIngot, 435990)
// The digit in a name says nothing about the number: Axe1 is 735163 and Axe4 is 233118, so ids
// cannot be compared to put items in order. Names built from parts do not always exist either:
// Wolf has WolfLoot0, but there is no Cow1Loot0, and WoodPlank_Prairies has no WoodLog_Prairies
// beside it. Nails is 3011312, seven digits where the other items have six, and needs 22 bits, so
// whatever packs or formats ids must leave room for it.
DEFINE_IDS(ItemId, ITEM_IDS);

#define ITEM_TYPE_IDS(X) \
    X(None, 0) X(Tool, 585685) X(Weapon, 654234) X(Material, 849432) X(Clothing, 927344) X(Consumable, 839902)
// The broad kind of an item; ItemSpecificType is the finer one. The two lists reuse numbers for
// different things: 654234 is Weapon here and Hat there, 849432 is Material here and Boots there.
// Keep them in fields of their own type, as a bare number cannot tell which list it came from.
DEFINE_IDS(ItemType, ITEM_TYPE_IDS);

#define ITEM_SPECIFIC_TYPE_IDS(X) \
    X(None, 0) X(Hand, 867456) X(Axe, 823462) X(Pick, 585685) X(Lasso, 847233) X(Hat, 654234) X(Jacket, 746523) \
    X(Boots, 849432) X(Weapon, 124586)
// Weapon is the one name that this list shares with ItemType besides None, and its number is
// 124586 here against 654234 there. Materials and consumables have no finer kind in this list,
// which leaves None for them.
DEFINE_IDS(ItemSpecificType, ITEM_SPECIFIC_TYPE_IDS);

#define ITEM_SPAWN_REASON_IDS(X) \
    X(None, 0) X(Default, 741748) X(InventoryDrop, 244809) X(DropItemInHubService, 987965) \
    X(ItemSourceLoot, 524523)
// None and Default are two values: None is 0 and Default 741748, so a zeroed reason is not
// Default. In RewardChangeReason it is Default that has the 0.
DEFINE_IDS(ItemSpawnReason, ITEM_SPAWN_REASON_IDS);

#define WEAPON_TYPE_IDS(X) X(None, 0) X(Range, 528713) X(Melee, 911131)
DEFINE_IDS(WeaponType, WEAPON_TYPE_IDS);

#define RANGE_WEAPON_TYPE_IDS(X) X(None, 0) X(Bow, 740378) X(Gun, 361608) X(Shotgun, 479407) X(Rifle, 672054)
// Divides ranged weapons further; for a Melee weapon there is only None. The kind cannot be read
// off an item's name: Bow1 and Rifle1 begin with theirs, but no ItemId begins with Gun.
DEFINE_IDS(RangeWeaponType, RANGE_WEAPON_TYPE_IDS);

#define PROJECTILE_IDS(X) \
    X(None, 0) X(Bullet, 483105) X(Pellet, 111345) X(BulletRifle, 134715) X(Arrow, 828933) X(SnakeVenom, 711716) \
    X(Cannonball, 538311) X(MultiStrikeBullet, 318788)
// What is fired, as opposed to what is carried: Arrow is 828933 here, while the item Arrow1 is
// 615877 in ItemId. Pellet, SnakeVenom and Cannonball have no item named after them, so not every
// projectile can be traced to an item by name.
DEFINE_IDS(ProjectileId, PROJECTILE_IDS);
// clang-format on
