// So many of one item at one level, in a slot of a container or worn by the hero.
#pragma once

#include "game/contracts/ids/ItemIds.hpp"

template <class Record>
class Fields;

struct ItemStack
{
    ItemId itemId = ItemId::None;
    int amount = 0;
    int level = 0; // from 0, which is how items come

    bool IsEmpty() const { return itemId == ItemId::None; }
    bool operator==(const ItemStack&) const = default;
    static void Describe(Fields<ItemStack>& fields);
};
