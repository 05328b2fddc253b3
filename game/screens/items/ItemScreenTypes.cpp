#include "engine/base/TimeScaleService.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/config/IConfigService.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/StatsService.hpp"
#include "game/progression/VendorStoreService.hpp"
#include "game/screens/ScreenTypes.hpp"
#include "game/screens/items/EquipmentDisplay.hpp"
#include "game/screens/items/ItemBoard.hpp"
#include "game/screens/items/ItemContainerDisplay.hpp"
#include "game/screens/items/ItemInfoPopup.hpp"
#include "game/screens/items/ItemPopups.hpp"
#include "game/screens/items/VendorStorePopup.hpp"

void AddItemScreenTypes(ComponentTypes& types)
{
    types.Add<ItemBoard>("ItemBoard");
    types.Add<UIItem, UiPart>("UIItem");
    types.Add<ItemContainerSlot, UIItemSlot, UiPart>("ItemContainerSlot");
    types.Add<ItemContainerDisplay, UiPart>("ItemContainerDisplay");
    types.Add<EquipmentSlotDisplay, UIItemSlot, UiPart>("EquipmentSlotDisplay");
    types.Add<EquipmentDisplay, UiPart>("EquipmentDisplay");
    types.Add<EquipmentTrailhandDisplay>("EquipmentTrailhandDisplay");
    types.Add<EquipmentStatsDisplay>("EquipmentStatsDisplay");
    types.Add<PurchaseSlotSaddlebag>("PurchaseSlotSaddlebag");
    types.Add<VendorStoreSlot, UIItemSlot, UiPart>("VendorStoreSlot");
    types.Add<VendorStoreItemListDisplay, UiPart>("VendorStoreItemListDisplay");
    types.Add<ItemInfoDisplay>("ItemInfoDisplay");
    types.Add<UpgradeItemButton>("UpgradeItemButton");
    types.Add<InventoryPopup, BasePopup>("InventoryPopup");
    types.Add<EquipmentPopup, Popup<EquipmentPopupPayload>, BasePopup>("EquipmentPopup");
    types.Add<VendorStorePopup, Popup<VendorStorePopupPayload>, BasePopup>("VendorStorePopup");
    types.Add<ItemInfoPopup, Popup<ItemInfoPopupPayload>, BasePopup>("ItemInfoPopup");
}
