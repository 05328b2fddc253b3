#include "game/screens/ScreenTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/screens/items/EquipmentDisplay.hpp"
#include "game/screens/items/EquipmentPopup.hpp"
#include "game/screens/items/InventoryPopup.hpp"
#include "game/screens/items/ItemBoard.hpp"
#include "game/screens/items/ItemContainerDisplay.hpp"
#include "game/screens/items/ItemInfoPopup.hpp"
#include "game/screens/items/VendorStorePopup.hpp"

void AddItemScreenTypes(ComponentTypes& types)
{
    types.List<ItemBoard, UIItem, ItemContainerSlot, ItemContainerDisplay, EquipmentSlotDisplay, EquipmentDisplay,
               EquipmentTrailhandDisplay, EquipmentStatsDisplay, PurchaseSlotSaddlebag, VendorStoreSlot,
               VendorStoreItemListDisplay, ItemInfoDisplay, UpgradeItemButton, InventoryPopup, EquipmentPopup,
               VendorStorePopup, ItemInfoPopup>();
}
