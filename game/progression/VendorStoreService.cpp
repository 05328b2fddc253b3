#include "game/progression/VendorStoreService.hpp"

#include "engine/base/LogOnce.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/progression/LevelProgressionService.hpp"

void VendorStoreService::Construct()
{
    _events->AddListener<&VendorStoreService::OnStoreOpened>(this);
}

// An older record only says that the gate is open.
bool VendorStoreService::IsFeatureUnlocked() const
{
    return _record->isTownGateOpen || _actions->GetTimesTriggered(_config->featureSettings.openTownGateTrigger) > 0;
}

const VendorRow* VendorStoreService::FindVendor(VendorId vendor) const
{
    return _config->vendors.Find(vendor);
}

std::vector<ItemId> VendorStoreService::GetGoods(VendorId vendor) const
{
    const VendorRow* const row = FindVendor(vendor);
    std::vector<ItemId> goods = row ? row->itemIds : std::vector<ItemId>();
    std::erase_if(goods, [this](ItemId itemId) {
        if (_items->GetInfo(itemId))
            return false;
        Log::WarningOnce("A store has {} for sale, which the balance does not know.", NameOf(itemId));
        return true;
    });
    return goods;
}

CurrencyAmount VendorStoreService::GetStorePrice(ItemId itemId, VendorId vendor) const
{
    const ItemInfo info = _items->GetInfo(itemId);
    if (!info)
        return {};
    const VendorRow* const row = FindVendor(vendor == VendorId::None ? _lastOpened : vendor);
    return row ? row->GetPrice(info.item->price) : info.item->price;
}

Refusal VendorStoreService::CheckLevel(ItemId itemId) const
{
    const ItemInfo info = _items->GetInfo(itemId);
    return {info && !_levels->IsUnlocked(info.item->levelLock) ? RefusalReason::Locked : RefusalReason::None};
}

Refusal VendorStoreService::CanBuy(ItemId itemId, VendorId vendor, ItemContainerType into) const
{
    const Refusal refusal = CheckLevel(itemId);
    return refusal.IsOk() ? _uses->CanBuy(itemId, GetStorePrice(itemId, vendor), into) : refusal;
}

Refusal VendorStoreService::Buy(ItemId itemId, VendorId vendor, const ItemSlot& into, int amount)
{
    if (const Refusal refusal = CheckLevel(itemId); !refusal.IsOk())
        return Tell(*_events, refusal);
    return _uses->Buy(itemId, GetStorePrice(itemId, vendor), into, RewardChangeReason::VendorStore, amount);
}

Refusal VendorStoreService::Sell(const ItemSlot& slot)
{
    return _uses->Sell(slot, RewardChangeReason::VendorStore);
}
