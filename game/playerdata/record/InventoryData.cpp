#include "game/playerdata/record/InventoryData.hpp"

#include "engine/base/Fields.hpp"

std::vector<ItemStack>* InventoryData::FindItemStacks(ItemContainerType container)
{
    switch (container)
    {
    case ItemContainerType::Saddlebag:
        return &saddlebagItemStacks;
    case ItemContainerType::Trunk:
        return &trunkItemStacks;
    case ItemContainerType::Mule:
        return &muleItemStacks;
    case ItemContainerType::MulePremium:
        return &premiumMuleItemStacks;
    case ItemContainerType::None:
        break;
    }
    return nullptr;
}

void ItemStack::Describe(Fields<ItemStack>& fields)
{
    fields.Add<&ItemStack::itemId>("ItemId");
    fields.Add<&ItemStack::amount>("Amount");
    fields.Add<&ItemStack::level>("Level");
    fields.AddComputed("IsEmpty", &ItemStack::IsEmpty);
}

void PendingItemStack::Describe(Fields<PendingItemStack>& fields)
{
    fields.Include<ItemStack>();
    fields.Add<&PendingItemStack::reason>("Reason");
    fields.Add<&PendingItemStack::isNew>("IsNew");
}

void InventoryData::Describe(Fields<InventoryData>& fields)
{
    fields.Add<&InventoryData::saddlebagItemStacks>("SaddlebagItemStacks");
    fields.Add<&InventoryData::trunkItemStacks>("TrunkItemStacks");
    fields.Add<&InventoryData::muleItemStacks>("MuleItemStacks");
    fields.Add<&InventoryData::premiumMuleItemStacks>("PremiumMuleItemStacks");
    fields.Add<&InventoryData::muleEntitiesToDeliver>("MuleEntitiesToDeliver");
    fields.Add<&InventoryData::pendingItemStacks>("PendingItemStacks");
    fields.Add<&InventoryData::droppedItemStacks>("DroppedItemStacks");
}

void EquipmentData::Describe(Fields<EquipmentData>& fields)
{
    fields.Add<&EquipmentData::equipment>("Equipment");
    fields.Add<&EquipmentData::equipmentBySpecificType>("EquipmentBySpecificType");
    fields.Add<&EquipmentData::paidSlotsBoughtAmount>("PaidSlotsBoughtAmount");
    fields.Add<&EquipmentData::wasItemEquipmentIntroduced>("WasItemEquipmentIntroduced");
    fields.Add<&EquipmentData::wasItemUpgradeIntroduced>("WasItemUpgradeIntroduced");
}
