#include "game/playerdata/items/ItemInfo.hpp"

#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/WeaponRows.hpp"

ItemInfo::ItemInfo(const Config& config, ItemId itemId)
    : item(config.items.Find(itemId)), levels(config.GetLevels(itemId)), weapon(config.weapons.Find(itemId)),
      consumable(config.FindConsumable(itemId))
{}

bool ItemInfo::IsEquipment() const
{
    return item && (item->itemType == ItemType::Tool || item->itemType == ItemType::Weapon ||
                    item->itemType == ItemType::Clothing);
}

const ItemLevelRow* ItemInfo::FindLevel(std::int64_t level) const
{
    return level >= 0 && static_cast<std::size_t>(level) < levels.size() ? levels[static_cast<std::size_t>(level)]
                                                                         : nullptr;
}

int ItemInfo::GetGearScore(int level) const
{
    const ItemLevelRow* const row = FindLevel(level);
    return row ? row->gearScore : 0;
}

std::span<const StatModifier> ItemInfo::GetStatModifiers(int level) const
{
    const ItemLevelRow* const row = FindLevel(level);
    return row ? std::span(row->statModifiers) : std::span<const StatModifier>();
}

std::vector<InternalStatModifier> ItemInfo::GetInternalStatModifiers(int level) const
{
    std::vector<InternalStatModifier> listed;
    for (const StatModifier& modifier : GetStatModifiers(level))
        listed.push_back({ToInternalStatId(modifier.trailhandStatId), modifier.modifier});
    if (weapon)
        listed.push_back({InternalStatId::WeaponCooldown, weapon->cooldownTime});
    if (weapon && weapon->rangeMagazineSize > 0)
        listed.push_back({InternalStatId::WeaponMagazineSize, static_cast<float>(weapon->rangeMagazineSize)});
    if (consumable && consumable->health != 0)
        listed.push_back({InternalStatId::HealthRefill, static_cast<float>(consumable->health)});
    return listed;
}
