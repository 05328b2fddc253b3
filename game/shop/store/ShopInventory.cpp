#include "game/shop/store/ShopInventory.hpp"

#include <algorithm>
#include <set>

namespace
{
bool IsBlank(const std::string& text)
{
    return text.find_first_not_of(" \t\r\n") == std::string::npos;
}
} // namespace

std::vector<std::string> StoreId::Validate() const
{
    std::vector<std::string> errors;
    if (IsBlank(id))
        errors.push_back("Invalid id");
    if (store == StoreNumber::NotSpecified || store == StoreNumber::fake)
        errors.push_back("Invalid store");
    return errors;
}

void StoreId::Describe(Fields<StoreId>& fields)
{
    fields.Add<&StoreId::id>("id");
    fields.Add<&StoreId::store>("store");
}

std::string ShopInventoryItemData::GetStoreItemId(StoreNumber store) const
{
    const auto found = std::ranges::find(storeIds, store, &StoreId::store);
    return found == storeIds.end() ? "" : found->id;
}

// Exact, unlike a floating-point number.
std::optional<std::int64_t> ShopInventoryItemData::GetPriceInMillionths() const
{
    constexpr std::size_t MostDecimals = 6;
    const std::size_t dot = std::min(pricePoint.find('.'), pricePoint.size());
    std::string digits = pricePoint.substr(0, dot);
    std::string decimals = dot < pricePoint.size() ? pricePoint.substr(dot + 1) : "";
    if (digits.empty() || digits.size() > MostDecimals || decimals.size() > MostDecimals)
        return {};
    decimals.resize(MostDecimals, '0');
    digits += decimals;
    if (digits.find_first_not_of("0123456789") != std::string::npos)
        return {};
    return std::stoll(digits);
}

std::vector<std::string> ShopInventoryItemData::Validate() const
{
    std::vector<std::string> errors;
    if (IsBlank(gameItemId))
        errors.push_back("Invalid Game Item Id");
    if (productType == StoreProductType::Subscription)
        errors.push_back("Subscriptions are not supported at this moment");
    if (!GetPriceInMillionths())
        errors.push_back("Invalid price point");
    if (storeIds.empty())
        errors.push_back("No Store Ids specified");
    for (std::size_t i = 0; i < storeIds.size(); ++i)
        for (const std::string& error : storeIds[i].Validate())
            errors.push_back("StoreId at index " + std::to_string(i) + ": " + error);
    std::set<StoreNumber> told;
    for (const StoreId& storeId : storeIds)
        if (std::ranges::count(storeIds, storeId.store, &StoreId::store) > 1 && told.insert(storeId.store).second)
            errors.push_back("The store '" + std::string(NameOf(storeId.store)) + "' is used in more than one StoreId");
    return errors;
}

void ShopInventoryItemData::Describe(Fields<ShopInventoryItemData>& fields)
{
    fields.Add<&ShopInventoryItemData::gameItemId>("gameItemId");
    fields.Add<&ShopInventoryItemData::productType>("productType");
    fields.Add<&ShopInventoryItemData::pricePoint>("pricePoint");
    fields.Add<&ShopInventoryItemData::storeIds>("storeIds");
}

ShopInventory::ShopInventory(const std::vector<ApplicationItem>& ofApplication)
{
    for (const ApplicationItem& item : ofApplication)
        items.push_back(
            {.gameItemId = item.gameItemId,
             .productType = item.isConsumable ? StoreProductType::Consumable : StoreProductType::NonConsumable,
             .pricePoint = item.pricePoint,
             .storeIds = {{item.googleId, StoreNumber::GooglePlay}, {item.appleId, StoreNumber::AppleAppStore}}});
}

std::vector<std::string> ShopInventory::Validate() const
{
    if (items.empty())
        return {"There are no items"};
    std::vector<std::string> errors;
    std::vector<const ShopInventoryItemData*> sound;
    for (std::size_t i = 0; i < items.size(); ++i)
    {
        const std::vector<std::string> faults = items[i].Validate();
        if (faults.empty())
            sound.push_back(&items[i]);
        const std::string name = IsBlank(items[i].gameItemId) ? "at index " + std::to_string(i) : items[i].gameItemId;
        for (const std::string& fault : faults)
            errors.push_back("Item " + name + ": " + fault);
    }

    std::set<std::string> gameItemIds;
    for (const ShopInventoryItemData* const item : sound)
        if (!gameItemIds.insert(item->gameItemId).second)
            errors.push_back("There's more than one item with Game Item Id " + item->gameItemId);

    // Supplies may share an id of the store; what is bought once for good may not.
    std::vector<StoreId> checked;
    for (const ShopInventoryItemData* const item : sound)
        for (const StoreId& storeId : item->storeIds)
        {
            if (std::ranges::find(checked, storeId) != checked.end())
                continue;
            checked.push_back(storeId);
            int users = 0, forGood = 0;
            for (const ShopInventoryItemData* const other : sound)
                if (std::ranges::find(other->storeIds, storeId) != other->storeIds.end())
                {
                    ++users;
                    forGood += other->productType == StoreProductType::NonConsumable;
                }
            if (users > 1 && forGood > 0)
                errors.push_back("The StoreId " + storeId.id + " on " + std::string(NameOf(storeId.store)) +
                                 " appears on more than one NonConsumable item");
        }
    return errors;
}

void ShopInventory::Describe(Fields<ShopInventory>& fields)
{
    fields.Add<&ShopInventory::items>("items");
}
