// The game-wide bus. Raise calls every listener of exactly the event's class at once, in the order they were added.
//
//     events.AddListener<&ShopService::OnCoinsChanged>(this);      // void OnCoinsChanged(const CoinsChangedEvent&)
//     events.Raise(CoinsChangedEvent{coins});
//
// What asks for something to be done is a request: exactly one does it, at once, and then all who listen to it hear
// that it was done. The log says when nobody did.
//
//     events.Take<&ItemSpawnerService::Spawn>(this);               // who takes them: the latest, while it lives
//     events.Ask(SpawnItemEvent{.itemId = ItemId::Wood});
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
        CheckIsNoRequest(typeid(Event));
        Tell(event);
    }

    template <auto Method, class Object>
    void Take(Object* object)
    {
        using Request = EventOf<decltype(Method)>;
        TakeFor<Request>(*object, [object](const Request& request) { (object->*Method)(request); });
    }
    template <class Request>
    void TakeFor(const Owner& owner, std::function<void(const Request&)> call)
    {
        auto& takers = _takers[typeid(Request)];
        std::erase_if(takers, [](const Taker& taker) { return taker.life.expired(); });
        takers.push_back({owner.GetLife(), [call = std::move(call)](const void* request) {
                              call(*static_cast<const Request*>(request));
                          }});
    }

    // False if nobody does it, or if he failed.
    template <class Request>
    bool Ask(const Request& request) const
    {
        if (!Hand(typeid(Request), &request))
            return false;
        Tell(request);
        return true;
    }

    // Whether anybody would do it now.
    template <class Request>
    bool IsTaken() const
    {
        return FindTaker(typeid(Request)) != nullptr;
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
            ~End()
            {
                if (--events->_changes == 0)
                    for (const auto& raise : std::exchange(events->_waiting, {}))
                        Guarded(raise);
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

    template <class Event>
    void Tell(const Event& event) const
    {
        const auto found = _signals.find(typeid(Event));
        if (found == _signals.end())
            return;
        if (_changes > 0)
            return _waiting.push_back([this, event] { Tell(event); });
        const auto signal = found->second;
        static_cast<const Signal<const Event&>*>(signal.get())->Notify(event);
    }

    struct Taker
    {
        LifeRef life;
        std::function<void(const void*)> call;
    };
    const Taker* FindTaker(std::type_index type) const;
    bool Hand(std::type_index type, const void* request) const;
    void CheckIsNoRequest(std::type_index type) const;

    std::unordered_map<std::type_index, std::shared_ptr<void>> _signals;
    std::unordered_map<std::type_index, std::vector<Taker>> _takers;
    int _changes = 0;
    mutable std::vector<std::function<void()>> _waiting;
};

// For who only needs to know that something happened, whichever of them it was:
//
//     ListenTo<CoinsChangedEvent, LevelUpEvent>(*_events, *this, &ShopCell::Refresh);      // void Refresh()
//
// It listens as long as the listener lives: say it once.
template <class... Events, class Listener, class Base>
void ListenTo(EventManager& events, Listener& listener, void (Base::*method)())
{
    (events.Listen<Events>(listener, [&listener, method](const Events&) { (listener.*method)(); }), ...);
}
