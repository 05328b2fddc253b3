#include "game/contracts/ItemPopups.hpp"

#include "engine/base/Fields.hpp"

void ItemInfoPopupPayload::Describe(Fields<ItemInfoPopupPayload>& fields)
{
    fields.Add<&ItemInfoPopupPayload::itemId>("itemId");
    fields.Add<&ItemInfoPopupPayload::mainAction>("mainAction");
    fields.Add<&ItemInfoPopupPayload::vendorId>("vendorId");
}

void EquipmentPopupPayload::Describe(Fields<EquipmentPopupPayload>& fields)
{
    fields.Add<&EquipmentPopupPayload::isIntroducingFreeSlot>("isIntroducingFreeSlot");
}

void VendorStorePopupPayload::Describe(Fields<VendorStorePopupPayload>& fields)
{
    fields.Add<&VendorStorePopupPayload::vendorId>("vendorId");
}
