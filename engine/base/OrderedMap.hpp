// A map that keeps its entries in the order they were added, as saved records and tables must. Looking up is fast at
// any size; erasing moves all that come after.
#pragma once

#include <bit>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <utility>
#include <vector>

template <class Key, class Value>
class OrderedMap
{
public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = std::pair<Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries)
    {
        for (const auto& [key, value] : entries)
            (*this)[key] = value;
    }

    // Null if the key is not there. The pointer holds until the next entry is added or erased.
    Value* Find(const Key& key)
    {
        const std::size_t place = PlaceOf(key);
        return place == None ? nullptr : &_entries[place].second;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Key& key) const { return PlaceOf(key) != None; }
    // A copy of the value, or `otherwise`.
    Value Get(const Key& key, Value otherwise = Value()) const
    {
        const Value* found = Find(key);
        return found ? *found : otherwise;
    }

    // Adds a default value if the key is not there.
    Value& operator[](const Key& key)
    {
        if (Value* found = Find(key))
            return *found;
        _entries.emplace_back(key, Value());
        if (_slots.size() < _entries.size() * 2)
            Index();
        else
            Enter(_entries.size() - 1);
        return _entries.back().second;
    }

    bool Erase(const Key& key)
    {
        const std::size_t place = PlaceOf(key);
        if (place == None)
            return false;
        _entries.erase(_entries.begin() + static_cast<std::ptrdiff_t>(place));
        Index();
        return true;
    }
    void Clear()
    {
        _entries.clear();
        _slots.clear();
    }

    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    // The keys of what these give must not be changed.
    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }

    bool operator==(const OrderedMap& other) const { return _entries == other._entries; }

private:
    static constexpr std::size_t None = ~std::size_t(0);
    static constexpr std::size_t FewEntries = 8; // are found faster one by one

    std::size_t PlaceOf(const Key& key) const
    {
        if (_slots.empty())
        {
            for (std::size_t i = 0; i < _entries.size(); ++i)
                if (_entries[i].first == key)
                    return i;
            return None;
        }
        for (std::size_t slot = FirstSlot(key); _slots[slot]; slot = (slot + 1) & (_slots.size() - 1))
            if (_entries[_slots[slot] - 1].first == key)
                return _slots[slot] - 1;
        return None;
    }
    std::size_t FirstSlot(const Key& key) const
    {
        const auto mixed = static_cast<std::uint64_t>(std::hash<Key>()(key)) * 0x9E3779B97F4A7C15ull;
        return static_cast<std::size_t>(mixed >> 32) & (_slots.size() - 1);
    }
    void Enter(std::size_t place)
    {
        std::size_t slot = FirstSlot(_entries[place].first);
        while (_slots[slot])
            slot = (slot + 1) & (_slots.size() - 1);
        _slots[slot] = static_cast<std::uint32_t>(place + 1);
    }
    void Index()
    {
        _slots.clear();
        if (_entries.size() <= FewEntries)
            return;
        _slots.resize(std::bit_ceil(_entries.size() * 4));
        for (std::size_t i = 0; i < _entries.size(); ++i)
            Enter(i);
    }

    std::vector<value_type> _entries;
    std::vector<std::uint32_t> _slots; // open addressing; 0 is free, else the entry's place + 1
};
