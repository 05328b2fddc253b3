// Who listens to a signal or a property, in the order in which they came. Each goes with its owner.
//
// They may come and go while a round of calls is under way: the ones removed are still called in that round (unless
// their owner is gone), the ones added are not. To come and to go costs the same, however many there are.
#pragma once

#include "engine/base/HashSlots.hpp"
#include "engine/base/Owner.hpp"

#include <algorithm>
#include <functional>

// Its address stands for the method. Not constant, so that no two are merged.
template <auto Method>
inline char MethodKey = 0;

template <class... Arguments>
class Listeners
{
public:
    using Call = std::function<void(Arguments...)>;

    // `object` and `method` are what Remove takes; a function has no method. It may be called as long as the answer is
    // kept, whatever it does.
    std::shared_ptr<const Call> Add(const void* object, const char* method, const Owner& owner, Call call)
    {
        MakeRoom();
        auto& all = _list->all;
        all.push_back({object, method, owner.GetLife(), std::move(call)});
        if (all.size() > Few)
            _list->slots.Add(all.size() - 1, [&](std::size_t i) { return HashOf(all[i].object, all[i].method); });
        return {_list, &all.back().call};
    }
    bool Has(const void* object, const char* method) const { return Find(object, method) != nullptr; }
    // The latest, if there is any.
    void Remove(const void* object, const char* method)
    {
        if (Listener* const found = Find(object, method))
            found->lastRound = _list->rounds;
    }
    void Clear() { _list = nullptr; }
    std::size_t Count() const { return _list ? Count(*_list) : 0; }

    // A round: `visit(call)` for each, until it returns false. Whoever holds the list may end meanwhile.
    template <class Visit>
    void ForEach(Visit visit) const
    {
        if (!_list)
            return;
        const auto list = _list;
        const std::uint64_t round = ++list->rounds;
        for (std::size_t i = 0, count = list->all.size(); i < count; ++i)
            if (const Listener& each = list->all[i]; each.lastRound >= round && !each.life.expired())
                if (!visit(each.call))
                    return;
    }

private:
    static constexpr std::size_t Few = 16; // are looked through
    static constexpr std::uint64_t NotRemoved = ~std::uint64_t{0};

    struct Listener
    {
        const void* object;
        const char* method;
        LifeRef life;
        Call call;
        std::uint64_t lastRound = NotRemoved;

        bool IsThere() const { return lastRound == NotRemoved && !life.expired(); }
    };
    // While a round reads it, it only grows, and never moves.
    struct List
    {
        std::vector<Listener> all;
        HashSlots slots;
        std::uint64_t rounds = 0;
    };

    static std::size_t HashOf(const void* object, const char* method)
    {
        return reinterpret_cast<std::size_t>(object) + reinterpret_cast<std::size_t>(method) * 31;
    }
    static std::size_t Count(const List& list)
    {
        return static_cast<std::size_t>(std::ranges::count_if(list.all, &Listener::IsThere));
    }

    Listener* Find(const void* object, const char* method) const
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
            _list->slots.Find(HashOf(object, method), look);
        return found;
    }

    void MakeRoom()
    {
        if (!_list)
            _list = std::make_shared<List>();
        if (_list->all.size() < _list->all.capacity())
            return;
        const std::size_t room = std::max<std::size_t>(1, Count(*_list) * 2);
        if (_list.use_count() == 1)
        {
            DropGone(*_list);
            return _list->all.reserve(room);
        }
        auto next = std::make_shared<List>();
        next->rounds = _list->rounds;
        next->all.reserve(room);
        std::ranges::copy_if(_list->all, std::back_inserter(next->all), &Listener::IsThere);
        _list = std::move(next);
    }

    static void DropGone(List& list)
    {
        auto& all = list.all;
        list.slots.Clear();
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

    std::shared_ptr<List> _list;
};
