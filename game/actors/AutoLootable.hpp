// Marks what the hero may walk to and take by himself while he loots: an item, a source, a chest, cattle, a foe. His
// search finds it by its collider on the layer AUTO_LOOTABLE.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/physics/Collider.hpp"

// clang-format off
#define AUTO_LOOTABLE_TYPES(X) \
    X(None, 0) X(ItemSource, 957411) X(Item, 136345) X(Chest, 987429) X(Enemy, 947851) X(Cattle, 793223)
DEFINE_IDS(AutoLootableType, AUTO_LOOTABLE_TYPES);
// clang-format on

class AutoLootable : public Component
{
public:
    static void Describe(Fields<AutoLootable>& fields);

    AutoLootableType GetType() const { return _type; }
    // Where the hero stands to take it.
    Vector2 GetLootPosition() const { return GetObject().GetPosition(); }

    bool IsLootable() const { return _isLootable; }
    void SetLootable(bool isLootable);

private:
    AutoLootableType _type = AutoLootableType::None;
    Ref<Collider> _collider;
    bool _isLootable = true;
};
