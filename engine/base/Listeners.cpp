#include "engine/base/Listeners.hpp"

#include <algorithm>

namespace
{
std::size_t HashOfListener(const void* object, const char* method)
{
    return reinterpret_cast<std::size_t>(object) + reinterpret_cast<std::size_t>(method) * 31;
}
} // namespace

std::shared_ptr<const void> ListenerList::Add(const void* object, const char* method, const Owner& owner, HeldCall call)
{
    MakeRoom();
    auto& all = _list->all;
    all.push_back({object, method, owner.GetLife(), std::move(call)});
    if (all.size() > Few)
        _list->slots.Add(all.size() - 1, [&](std::size_t i) { return HashOfListener(all[i].object, all[i].method); });
    return {_list, all.back().call.Get()};
}

void ListenerList::Remove(const void* object, const char* method)
{
    if (Listener* const found = Find(object, method))
        found->lastRound = _list->rounds;
}

std::size_t ListenerList::Count() const
{
    return _list ? _list->Count() : 0;
}

std::size_t ListenerList::List::Count() const
{
    return static_cast<std::size_t>(std::ranges::count_if(all, &Listener::IsThere));
}

ListenerList::Listener* ListenerList::Find(const void* object, const char* method) const
{
    if (!_list)
        return nullptr;
    Listener* found = nullptr;
    const auto look = [&](std::size_t i) {
        Listener& each = _list->all[i];
        if (each.object == object && each.method == method && each.IsThere())
            found = &each;
        return false; // a later one may be the same
    };
    if (_list->slots.IsEmpty())
        for (std::size_t i = 0; i < _list->all.size(); ++i)
            look(i);
    else
        _list->slots.Find(HashOfListener(object, method), look);
    return found;
}

void ListenerList::MakeRoom()
{
    if (!_list)
        _list = std::make_shared<List>();
    if (_list->all.size() < _list->all.capacity())
        return;
    const std::size_t room = std::max<std::size_t>(1, _list->Count() * 2);
    if (_list.use_count() == 1)
    {
        _list->DropGone();
        return _list->all.reserve(room);
    }
    auto next = std::make_shared<List>();
    next->rounds = _list->rounds;
    next->all.reserve(room);
    std::ranges::copy_if(_list->all, std::back_inserter(next->all), &Listener::IsThere);
    _list = std::move(next);
}

void ListenerList::List::DropGone()
{
    slots.Clear();
    std::size_t kept = 0;
    for (Listener& each : all)
        if (each.IsThere())
            std::swap(all[kept++], each);
    // What one of them held may use this very list as it lets go.
    while (!all.empty() && !all.back().IsThere())
    {
        const Listener gone = std::move(all.back());
        all.pop_back();
    }
}
