// A bus for one group of things that talk among themselves, beside the game's EventManager. What is sent while
// something is being delivered waits for its turn, an event may go under a name of its own, and one that bubbles also
// reaches those who listen to its bases. With a database it counts what it sends.
//
//     struct AnimalCalled { };
//     struct CowCalled : AnimalCalled
//     {
//         using Bubbles = EventTypes<AnimalCalled>;     // the nearest first; none for one that does not bubble
//         int loudness;
//     };
//     bus.AddListener<&Dog::OnCowCalled>(this);          // void OnCowCalled(const CowCalled&)
//     bus.AddListenerToName<&Dog::OnMolly>(this, "Molly");
//     bus.SendWithName(CowCalled{{}, 3}, "Molly");
//
// A name without a letter is none: nobody listens to it, and nothing is sent under it.
#pragma once

#include "engine/base/Scope.hpp"
#include "engine/base/Signal.hpp"
#include "engine/base/Text.hpp"
#include "game/services/rules/EventDatabase.hpp"

#include <deque>
#include <typeindex>

template <class... Events>
struct EventTypes
{
};

class EventBus
{
public:
    // The database outlives the bus.
    explicit EventBus(EventDatabase* database = nullptr) : _database(database) {}

    template <auto Method, class Object>
    void AddListener(Object* object)
    {
        Open<EventOf<decltype(Method)>>({}).template AddListener<Method>(object);
    }
    template <auto Method, class Object>
    void AddListenerToName(Object* object, const std::string& eventName)
    {
        if (IsName(eventName))
            Open<EventOf<decltype(Method)>>(eventName).template AddListener<Method>(object);
    }
    template <auto Method, class Object>
    void RemoveListener(Object* object)
    {
        RemoveListenerFromName<Method>(object, {});
    }
    template <auto Method, class Object>
    void RemoveListenerFromName(Object* object, const std::string& eventName)
    {
        if (auto* const signal = Find<EventOf<decltype(Method)>>(eventName))
            signal->template RemoveListener<Method>(object);
    }

    template <class Event>
    void Send(Event event)
    {
        Count(typeid(Event), {});
        Queue(std::move(event), ClassName(typeid(Event)));
    }
    template <class Event>
    void SendWithName(Event event, const std::string& eventName)
    {
        if (!IsName(eventName))
            return;
        Count(typeid(Event), eventName);
        Queue(std::move(event), eventName);
    }

    // What a bus with a database has counted.
    template <class Event>
    const EventMetaData& GetMetaData(const std::string& eventName = {}) const
    {
        return _database->GetMetaData(GetMetaDataName(typeid(Event), eventName));
    }
    template <class Event>
    void ResetMetaData(const std::string& eventName = {})
    {
        _database->ResetMetaData(GetMetaDataName(typeid(Event), eventName));
    }

private:
    template <class Method>
    struct Listened;
    template <class Object, class Event>
    struct Listened<void (Object::*)(const Event&)>
    {
        using Type = Event;
    };
    template <class Method>
    using EventOf = typename Listened<Method>::Type;
    using Key = std::pair<std::type_index, std::string>; // the name is empty for who hears all of a class

    template <class Event>
    Signal<const Event&>* Find(const std::string& eventName)
    {
        const auto found = _signals.find(Key(typeid(Event), eventName));
        return found == _signals.end() ? nullptr : static_cast<Signal<const Event&>*>(found->second.get());
    }
    template <class Event>
    Signal<const Event&>& Open(const std::string& eventName)
    {
        if (auto* const signal = Find<Event>(eventName))
            return *signal;
        const auto signal = std::make_shared<Signal<const Event&>>();
        _signals[Key(typeid(Event), eventName)] = signal;
        return *signal;
    }

    template <class Event>
    void DeliverAs(const Event& event, const std::string& name)
    {
        for (const std::string& heard : {std::string(), name})
            if (const auto* const signal = Find<Event>(heard))
                signal->Notify(event);
    }
    template <class Event, class... Bases>
    void Bubble(const Event& event, const std::string& name, EventTypes<Bases...>)
    {
        (DeliverAs<Bases>(event, name), ...);
    }
    template <class Event>
    void Deliver(const Event& event, const std::string& name)
    {
        DeliverAs(event, name);
        if constexpr (requires { typename Event::Bubbles; })
            Bubble(event, name, typename Event::Bubbles());
    }

    template <class Event>
    void Queue(Event event, std::string name)
    {
        _queue.push_back([this, event = std::move(event), name = std::move(name)] { Deliver(event, name); });
        RunQueue();
    }

    static bool IsName(const std::string& eventName) { return !Text::Trim(eventName).empty(); }
    static std::string GetMetaDataName(std::type_index type, const std::string& eventName);
    void Count(std::type_index type, const std::string& eventName);
    void RunQueue();

    std::map<Key, std::shared_ptr<void>> _signals;
    std::deque<std::function<void()>> _queue;
    bool _isSending = false;
    EventDatabase* _database;
};
