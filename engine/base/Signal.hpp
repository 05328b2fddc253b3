// A notice to whoever listens, called at once and in the order of listening. A listener ends with its owner.
//
//     Signal<int> healthChanged;
//     health.healthChanged.AddListener<&HealthBar::Show>(this);              // an object and a method: never twice
//     health.healthChanged.Listen(*this, [this](int left) { … });           // or a function that belongs to an owner
//     healthChanged.Notify(3);
//
// Listeners may add, remove and destroy listeners, also the signal's own holder, while it notifies: the ones removed
// are still called in that round (unless their owner is gone), the ones added are not. One that fails is logged, and
// the next is called.
#pragma once

#include "engine/base/Faults.hpp"
#include "engine/base/Owner.hpp"

#include <algorithm>
#include <functional>

template <class... Arguments>
class Signal
{
public:
    template <auto Method, class Object>
    void AddListener(Object* object)
    {
        const void* const address = object;
        if (_listeners && std::any_of(_listeners->begin(), _listeners->end(), IsSame<Method>(address)))
            return;
        Add({address, &Key<Method>, object->GetLife(), [object](Arguments... arguments) {
                 (object->*Method)(std::forward<Arguments>(arguments)...);
             }});
    }

    template <auto Method, class Object>
    void RemoveListener(Object* object)
    {
        const void* const address = object;
        if (!_listeners || std::none_of(_listeners->begin(), _listeners->end(), IsSame<Method>(address)))
            return;
        List next = *_listeners;
        std::erase_if(next, IsSame<Method>(address));
        _listeners = std::make_shared<const List>(std::move(next));
    }

    void Listen(const Owner& owner, std::function<void(Arguments...)> call)
    {
        Add({nullptr, nullptr, owner.GetLife(), std::move(call)});
    }

    void RemoveAllListeners() { _listeners = nullptr; }

    void Notify(Arguments... arguments) const
    {
        if (!_listeners)
            return;
        const auto now = _listeners;
        for (const Listener& listener : *now)
            if (!listener.life.expired())
                Guarded([&] { listener.call(arguments...); }, &listener.call.target_type());
    }

    bool HasListeners() const
    {
        return _listeners && std::any_of(_listeners->begin(), _listeners->end(),
                                         [](const Listener& listener) { return !listener.life.expired(); });
    }

private:
    struct Listener
    {
        const void* object;
        const char* method;
        LifeRef life;
        std::function<void(Arguments...)> call;
    };
    using List = std::vector<Listener>;

    // Its address stands for the method. Not constant, so that no two are merged.
    template <auto Method>
    static inline char Key = 0;

    template <auto Method>
    static auto IsSame(const void* object)
    {
        return [object](const Listener& listener) {
            // One that has ended may have stood at the same address.
            return listener.object == object && listener.method == &Key<Method> && !listener.life.expired();
        };
    }

    void Add(Listener listener)
    {
        List next;
        if (_listeners)
            std::copy_if(_listeners->begin(), _listeners->end(), std::back_inserter(next),
                         [](const Listener& old) { return !old.life.expired(); });
        next.push_back(std::move(listener));
        _listeners = std::make_shared<const List>(std::move(next));
    }

    // Replaced, never edited, so that a round of notices keeps its list.
    std::shared_ptr<const List> _listeners;
};
