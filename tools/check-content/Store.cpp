// What the balance sells for real money has to be in the store's catalogue, and the other way round.
#include "tools/check-content/Topics.hpp"

#include "engine/base/Json.hpp"
#include "engine/platform/Files.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/shop/store/ShopInventory.hpp"

#include <algorithm>

void CheckStore(Content& content)
{
    Problems problems("settings/store.json");
    ShopInventory inventory;
    const auto document =
        JsonDocument::Parse(Files::Read(content.GetFolder() / "settings/store.json").content, problems);
    const FieldContext context;
    if (document)
        JsonReader(*document, problems, context).Read(inventory.items, document->GetRoot().Find("items"));
    for (const ShopInventoryItemData& item : inventory.items)
        if (const auto id = FromName<PurchaseId>(item.gameItemId); !id || NameOf(*id) != item.gameItemId)
            problems.Fail("there is no purchase \"" + item.gameItemId + "\"");
    content.Take(std::move(problems));

    for (const CostRow& cost : content.GetConfig().costs)
        if (cost.purchaseId != PurchaseId::None &&
            std::ranges::find(inventory.items, NameOf(cost.purchaseId), &ShopInventoryItemData::gameItemId) ==
                inventory.items.end())
            content.Fail("costs", cost.id, "purchaseId", "no product of settings/store.json stands for it");
}
