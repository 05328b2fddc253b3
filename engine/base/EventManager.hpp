// The game-wide bus. Raise calls every listener of exactly the event's class at once, in the order they were added.
//
//     events.AddListener<&ShopService::OnCoinsChanged>(this);      // void OnCoinsChanged(const CoinsChangedEvent&)
//     events.Raise(CoinsChangedEvent{coins});
//
// Events are plain records. A listener is an object and a method: adding it twice is one registration, removing it
// needs no handle, and it is forgotten when its object, an Owner, ends.
#pragma once

#include "engine/base/Signal.hpp"

#include <typeindex>
#include <unordered_map>

class EventManager
{
public:
    template <auto Method, class Object>
    void AddListener(Object* object)
    {
        Of<EventOf<decltype(Method)>>().template AddListener<Method>(object);
    }

    template <auto Method, class Object>
    void RemoveListener(Object* object)
    {
        Of<EventOf<decltype(Method)>>().template RemoveListener<Method>(object);
    }

    // For a listener that is a function and lives as long as its owner.
    template <class Event>
    void Listen(const Owner& owner, std::function<void(const Event&)> call)
    {
        Of<Event>().Listen(owner, std::move(call));
    }

    template <class Event>
    void Raise(const Event& event) const
    {
        const auto found = _signals.find(typeid(Event));
        if (found == _signals.end())
            return;
        if (_changes > 0)
            return _waiting.push_back([this, event] { Raise(event); });
        const auto signal = found->second;
        static_cast<const Signal<const Event&>*>(signal.get())->Notify(event);
    }

    // Whether anybody listens to it now.
    template <class Event>
    bool IsHeard() const
    {
        const auto found = _signals.find(typeid(Event));
        return found != _signals.end() && static_cast<const Signal<const Event&>*>(found->second.get())->HasListeners();
    }

    // Makes a change of several parts, and raises the events that it raises only once it is complete, in their order:
    // no listener sees it half done. Within another one, they wait for the end of that.
    template <class Change>
    auto Together(Change change)
    {
        struct End
        {
            EventManager* events;
            ~End() noexcept(false)
            {
                if (--events->_changes == 0)
                    for (const auto& raise : std::exchange(events->_waiting, {}))
                        raise();
            }
        };
        ++_changes;
        const End end{this};
        return change();
    }

    // As Together, for a change that is complete or did not happen: if it throws, `undo` takes back what was done, and
    // nothing of it is told.
    template <class Change, class Undo>
    auto TogetherOrNot(Change change, Undo undo)
    {
        return Together([&] {
            const auto before = static_cast<std::ptrdiff_t>(_waiting.size());
            try
            {
                return change();
            }
            catch (...)
            {
                _waiting.erase(_waiting.begin() + before, _waiting.end());
                undo();
                throw;
            }
        });
    }

private:
    template <class Method>
    struct Argument;
    template <class Object, class Event>
    struct Argument<void (Object::*)(const Event&)>
    {
        using Type = Event;
    };
    template <class Method>
    using EventOf = typename Argument<Method>::Type;

    template <class Event>
    Signal<const Event&>& Of()
    {
        auto& signal = _signals[typeid(Event)];
        if (!signal)
            signal = std::make_shared<Signal<const Event&>>();
        return *static_cast<Signal<const Event&>*>(signal.get());
    }

    std::unordered_map<std::type_index, std::shared_ptr<void>> _signals;
    int _changes = 0;
    mutable std::vector<std::function<void()>> _waiting;
};
