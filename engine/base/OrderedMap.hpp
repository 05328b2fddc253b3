// A map that keeps its entries in the order they were added, as saved records and tables must. Looking up is fast at
// any size; erasing moves all that come after.
#pragma once

#include "engine/base/HashSlots.hpp"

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
        EnterLast();
        return _entries.back().second;
    }

    bool Erase(const Key& key)
    {
        const std::size_t place = PlaceOf(key);
        if (place == None)
            return false;
        _entries.erase(_entries.begin() + static_cast<std::ptrdiff_t>(place));
        _slots.Clear();
        EnterLast();
        return true;
    }
    void Clear()
    {
        _entries.clear();
        _slots.Clear();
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
    static constexpr std::size_t None = HashSlots::None;
    static constexpr std::size_t FewEntries = 8; // are found faster one by one

    std::size_t PlaceOf(const Key& key) const
    {
        if (_entries.size() > FewEntries)
            return _slots.Find(std::hash<Key>()(key), [&](std::size_t place) { return _entries[place].first == key; });
        for (std::size_t i = 0; i < _entries.size(); ++i)
            if (_entries[i].first == key)
                return i;
        return None;
    }
    void EnterLast()
    {
        if (_entries.size() > FewEntries)
            _slots.Add(_entries.size() - 1, [&](std::size_t i) { return std::hash<Key>()(_entries[i].first); });
    }

    std::vector<value_type> _entries;
    HashSlots _slots;
};
