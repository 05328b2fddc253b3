// Who listens to a signal or a property, in the order in which they came. Each goes with its owner.
//
// They may come and go while a round of calls is under way: the ones removed are still called in that round (unless
// their owner is gone), the ones added are not. To come and to go costs the same, however many there are.
#pragma once

#include "engine/base/HashSlots.hpp"
#include "engine/base/Owner.hpp"

#include <cstddef>
#include <functional>
#include <memory>
#include <new>

// Its address stands for the method. Not constant, so that no two are merged.
template <auto Method>
inline char MethodKey = 0;

// A std::function of whatever kind: all have the same size.
class HeldCall
{
public:
    template <class Call>
    explicit HeldCall(Call&& call) noexcept : _do(&Do<Call>)
    {
        static_assert(sizeof(Call) == sizeof _place);
        new (_place) Call(std::move(call));
    }
    HeldCall(const HeldCall& other) : _do(other._do) { _do(Deed::Copy, other._place, _place); }
    HeldCall(HeldCall&& other) noexcept : _do(other._do) { _do(Deed::Move, other._place, _place); }
    HeldCall& operator=(HeldCall&& other) noexcept
    {
        if (this == &other)
            return *this;
        this->~HeldCall();
        return *new (this) HeldCall(std::move(other));
    }
    ~HeldCall() { _do(Deed::End, _place, nullptr); }

    const void* Get() const { return _place; }

private:
    enum class Deed
    {
        Copy,
        Move,
        End
    };
    template <class Call>
    static void Do(Deed deed, const void* from, void* to)
    {
        auto& call = *static_cast<Call*>(const_cast<void*>(from));
        if (deed == Deed::Copy)
            new (to) Call(call);
        else if (deed == Deed::Move)
            new (to) Call(std::move(call));
        else
            call.~Call();
    }

    void (*_do)(Deed, const void* from, void* to);
    alignas(std::function<void()>) std::byte _place[sizeof(std::function<void()>)];
};

// All that is the same whatever the calls take, so that it is compiled once, not for each event.
class ListenerList
{
public:
    std::shared_ptr<const void> Add(const void* object, const char* method, const Owner& owner, HeldCall call);
    bool Has(const void* object, const char* method) const { return Find(object, method) != nullptr; }
    void Remove(const void* object, const char* method);
    void Clear() { _list = nullptr; }
    std::size_t Count() const;

    template <class Visit>
    void ForEach(Visit visit) const
    {
        if (!_list)
            return;
        const auto list = _list;
        const std::uint64_t round = ++list->rounds;
        for (std::size_t i = 0, count = list->all.size(); i < count; ++i)
            if (const Listener& each = list->all[i]; each.lastRound >= round && !each.life.expired())
                if (!visit(each.call.Get()))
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
        HeldCall call;
        std::uint64_t lastRound = NotRemoved;

        bool IsThere() const { return lastRound == NotRemoved && !life.expired(); }
    };
    // While a round reads it, it only grows, and never moves.
    struct List
    {
        std::vector<Listener> all;
        HashSlots slots;
        std::uint64_t rounds = 0;

        std::size_t Count() const;
        void DropGone();
    };

    Listener* Find(const void* object, const char* method) const;
    void MakeRoom();

    std::shared_ptr<List> _list;
};

template <class... Arguments>
class Listeners
{
public:
    using Call = std::function<void(Arguments...)>;

    // `object` and `method` are what Remove takes; a function has no method. It may be called as long as the answer is
    // kept, whatever it does.
    std::shared_ptr<const Call> Add(const void* object, const char* method, const Owner& owner, Call call)
    {
        return std::static_pointer_cast<const Call>(_list.Add(object, method, owner, HeldCall(std::move(call))));
    }
    bool Has(const void* object, const char* method) const { return _list.Has(object, method); }
    // The latest, if there is any.
    void Remove(const void* object, const char* method) { _list.Remove(object, method); }
    void Clear() { _list.Clear(); }
    std::size_t Count() const { return _list.Count(); }

    // A round: `visit(call)` for each, until it returns false. Whoever holds the list may end meanwhile.
    template <class Visit>
    void ForEach(Visit visit) const
    {
        _list.ForEach([&](const void* call) { return visit(*static_cast<const Call*>(call)); });
    }

private:
    ListenerList _list;
};
