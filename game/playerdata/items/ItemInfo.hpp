// All that the balance says about one item, in one place.
//
//     if (const ItemInfo gun = ItemInfo(config, ItemId::Weapon1); gun && gun.weapon)
#pragma once

#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"

struct ItemInfo
{
    ItemInfo() = default;
    ItemInfo(const Config& config, ItemId itemId)
        : item(config.items.Find(itemId)), levels(config.GetLevels(itemId)), weapon(config.weapons.Find(itemId)),
          consumable(config.FindConsumable(itemId))
    {}

    const ItemRow* item = nullptr; // null if the tables do not know it (any more)
    RowList<ItemLevelRow> levels;  // as it comes, and each upgrade; empty if it has none
    const WeaponRow* weapon = nullptr;
    const ConsumableRow* consumable = nullptr;

    explicit operator bool() const { return item != nullptr; }

    // Worn by the hero, in the slot of its specific type.
    bool IsEquipment() const
    {
        return item && (item->itemType == ItemType::Tool || item->itemType == ItemType::Weapon ||
                        item->itemType == ItemType::Clothing);
    }
    // Null beyond the last level.
    const ItemLevelRow* FindLevel(int level) const
    {
        return level >= 0 && static_cast<std::size_t>(level) < levels.size() ? levels[static_cast<std::size_t>(level)]
                                                                             : nullptr;
    }
    bool IsTopLevel(int level) const { return !FindLevel(level + 1); }
    int GetGearScore(int level) const
    {
        const ItemLevelRow* const row = FindLevel(level);
        return row ? row->gearScore : 0;
    }
    std::span<const StatModifier> GetStatModifiers(int level) const
    {
        const ItemLevelRow* const row = FindLevel(level);
        return row ? std::span(row->statModifiers) : std::span<const StatModifier>();
    }
    // All that a description of it lists.
    std::vector<InternalStatModifier> GetInternalStatModifiers(int level) const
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
};
