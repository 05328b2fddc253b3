// Finds the entries of a list by their hash, for lists that keep an order of their own. It holds places only: the list
// may move, but a list whose entries changed places has to be entered anew. Of equal entries the first is found.
//
//     slots.Add(place, hashOf);      // after the places before it; on cleared slots it enters those as well
//     slots.Find(hash, [&](std::size_t place) { return rows[place].id == id; })
#pragma once

#include <bit>
#include <cstdint>
#include <vector>

class HashSlots
{
public:
    static constexpr std::size_t None = ~std::size_t(0);

    template <class HashOf>
    void Add(std::size_t place, HashOf hashOf)
    {
        if (_slots.size() >= (place + 1) * 2)
            return Enter(hashOf(place), place);
        _slots.assign(std::bit_ceil((place + 1) * 4), 0);
        for (std::size_t i = 0; i <= place; ++i)
            Enter(hashOf(i), i);
    }
    void Clear() { _slots.clear(); }
    // Makes room for so many entries.
    void Reserve(std::size_t count)
    {
        if (_slots.empty())
            _slots.assign(std::bit_ceil(count * 2), 0);
    }
    bool IsEmpty() const { return _slots.empty(); }

    template <class Is>
    std::size_t Find(std::size_t hash, Is is) const
    {
        if (!_slots.empty())
            for (std::size_t slot = FirstSlot(hash); _slots[slot]; slot = (slot + 1) & (_slots.size() - 1))
                if (is(_slots[slot] - 1))
                    return _slots[slot] - 1;
        return None;
    }

private:
    std::size_t FirstSlot(std::size_t hash) const
    {
        return static_cast<std::size_t>(hash * 0x9E3779B97F4A7C15ull >> 32) & (_slots.size() - 1);
    }
    void Enter(std::size_t hash, std::size_t place)
    {
        std::size_t slot = FirstSlot(hash);
        while (_slots[slot])
            slot = (slot + 1) & (_slots.size() - 1);
        _slots[slot] = static_cast<std::uint32_t>(place + 1);
    }

    std::vector<std::uint32_t> _slots; // open addressing; 0 is free, else the place + 1
};
