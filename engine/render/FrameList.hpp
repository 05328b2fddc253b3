// A list that is filled anew in each frame. It keeps its memory, and what is added holds leftovers until it is written.
#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

template <class Item>
class FrameList
{
public:
    void Clear() { _count = 0; }
    // Room for so many. Valid until more is added.
    Item* Add(std::size_t count)
    {
        const std::size_t first = _count;
        _count += count;
        if (_count > _room) [[unlikely]]
            Grow();
        return _items.data() + first;
    }

    std::size_t Count() const { return _count; }
    Item* begin() { return _items.data(); }
    Item* end() { return _items.data() + _count; }
    const Item* begin() const { return _items.data(); }
    const Item* end() const { return _items.data() + _count; }

private:
    // Apart from the rest, which is small enough to become part of its callers' loops.
    [[gnu::noinline]] void Grow()
    {
        _room = std::max(_count, _room * 2);
        _items.resize(_room);
    }

    std::vector<Item> _items; // as many as were ever needed at once
    std::size_t _count = 0, _room = 0;
};
