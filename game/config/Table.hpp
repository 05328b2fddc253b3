// The rows of one balance table in their order, found by id, and by an id enum where the table is about one:
//
//     const ChestRow* chest = config.chests.Find("Prairies_Locked");
//     const ItemRow* axe = config.items.Find(ItemId::Axe1);
//     for (const HorseRow& horse : config.horses)
//
// Looking up allocates nothing and costs the same at any size.
#pragma once

#include "engine/base/HashSlots.hpp"

#include <algorithm>
#include <functional>
#include <string>
#include <string_view>

// A row that is about one id of an enum says which: `static constexpr auto Key = &HorseRow::horseId;`
template <class Row>
constexpr auto KeyOf = &Row::id;
template <class Row>
    requires requires { Row::Key; }
constexpr auto KeyOf<Row> = Row::Key;

template <class Row>
class Table
{
public:
    using Key = std::remove_cvref_t<decltype(std::declval<const Row&>().*KeyOf<Row>)>;
    static constexpr bool HasKey = !std::is_same_v<Key, std::string>;

    // Null if there is none. The case of letters matters.
    const Row* Find(std::string_view id) const
    {
        return At(_byId.Find(HashOf(id), [&](std::size_t place) { return _rows[place].id == id; }));
    }
    // The first of them.
    const Row* Find(Key key) const
        requires HasKey
    {
        return At(_byKey.Find(HashOf(key), [&](std::size_t place) { return _rows[place].*KeyOf<Row> == key; }));
    }

    // False if there is a row of that id already; it stays.
    bool Add(Row row)
    {
        if (Find(row.id))
            return false;
        _rows.push_back(std::move(row));
        Enter(_rows.size() - 1);
        return true;
    }
    void Reserve(std::size_t count)
    {
        _rows.reserve(count);
        _byId.Reserve(count);
        if constexpr (HasKey)
            _byKey.Reserve(count);
    }

    // Ascending. Equal rows keep their order.
    template <class Number>
    void SortBy(Number Row::* number)
    {
        if (std::ranges::is_sorted(_rows, {}, number))
            return;
        std::ranges::stable_sort(_rows, {}, number);
        _byId.Clear();
        _byKey.Clear();
        Enter(_rows.size() - 1);
    }

    std::size_t size() const { return _rows.size(); }
    bool empty() const { return _rows.empty(); }
    const Row& operator[](std::size_t place) const { return _rows[place]; }
    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }

private:
    template <class T>
    static std::size_t HashOf(const T& key)
    {
        return std::hash<T>()(key);
    }
    const Row* At(std::size_t place) const { return place == HashSlots::None ? nullptr : &_rows[place]; }
    void Enter(std::size_t place)
    {
        _byId.Add(place, [&](std::size_t i) { return HashOf<std::string_view>(_rows[i].id); });
        if constexpr (HasKey)
            _byKey.Add(place, [&](std::size_t i) { return HashOf(_rows[i].*KeyOf<Row>); });
    }

    std::vector<Row> _rows;
    HashSlots _byId;
    HashSlots _byKey;
};
