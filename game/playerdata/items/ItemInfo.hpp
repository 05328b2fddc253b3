// All that the balance says about one item, in one place.
//
//     if (const ItemInfo gun = ItemInfo(config, ItemId::Weapon1); gun && gun.weapon)
//
// Who reads its rows includes theirs.
#pragma once

#include "game/config/Config.hpp"
#include "game/contracts/StatModifier.hpp"

struct ItemInfo
{
    ItemInfo() = default;
    ItemInfo(const Config& config, ItemId itemId);

    const ItemRow* item = nullptr; // null if the tables do not know it (any more)
    RowList<ItemLevelRow> levels;  // as it comes, and each upgrade; empty if it has none
    const WeaponRow* weapon = nullptr;
    const ConsumableRow* consumable = nullptr;

    explicit operator bool() const { return item != nullptr; }

    // Worn by the hero, in the slot of its specific type.
    bool IsEquipment() const;
    // Null beyond the last level.
    const ItemLevelRow* FindLevel(std::int64_t level) const;
    bool IsTopLevel(int level) const { return !FindLevel(std::int64_t{level} + 1); }
    int GetGearScore(int level) const;
    std::span<const StatModifier> GetStatModifiers(int level) const;
    // All that a description of it lists.
    std::vector<InternalStatModifier> GetInternalStatModifiers(int level) const;
};
