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
#include "engine/base/Listeners.hpp"

template <class... Arguments>
class Signal
{
public:
    template <auto Method, class Object>
    void AddListener(Object* object)
    {
        if (!_listeners.Has(object, &MethodKey<Method>))
            _listeners.Add(object, &MethodKey<Method>, *object, [object](Arguments... arguments) {
                (object->*Method)(std::forward<Arguments>(arguments)...);
            });
    }

    template <auto Method, class Object>
    void RemoveListener(Object* object)
    {
        _listeners.Remove(object, &MethodKey<Method>);
    }

    void Listen(const Owner& owner, std::function<void(Arguments...)> call)
    {
        _listeners.Add(&owner, nullptr, owner, std::move(call));
    }

    void RemoveAllListeners() { _listeners.Clear(); }

    void Notify(Arguments... arguments) const
    {
        _listeners.ForEach([&](const auto& call) {
            Guarded([&] { call(arguments...); }, &call.target_type());
            return true;
        });
    }

    bool HasListeners() const { return _listeners.Count() > 0; }

private:
    Listeners<Arguments...> _listeners;
};
