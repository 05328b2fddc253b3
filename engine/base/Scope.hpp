// Services of one span of the game's life (the application, a scene, a level, an actor), made and ended together.
//
//     Scope level(&gameplay);
//     level.Bind<CattleYardService, ICattleYardService>();      // as itself and as what it is reached by
//     level.Compose();
//
// A service says what it needs in `void Construct(IConfigService& config, EventManager& events)`: the scope, or one
// above it, hands it that. All of them exist before the first Construct, so circular needs are fine. Then each
// `Initialize()` runs in its stated order, `Tick()` once a frame, and at the end `Dispose()` in reverse. What a service
// is handed outlives it and may be kept as a pointer.
#pragma once

#include "engine/base/Owner.hpp"

#include <algorithm>
#include <concepts>
#include <functional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeindex>
#include <unordered_map>
#include <vector>

// What a phone does to an application.
enum class ApplicationNotice
{
    Pause,
    Resume,
    FocusLost,
    FocusGained,
    Quit
};

std::string ClassName(std::type_index type);

namespace ScopeDetail
{
template <class T, class Declarer, class Source, class... Needs>
void Hand(T& object, const Source& source, void (Declarer::*construct)(Needs&...))
{
    if constexpr (std::is_same_v<T, Declarer>) // an inherited Construct is called for the base it belongs to
        (object.*construct)(source.template Get<std::remove_const_t<Needs>>()...);
}
} // namespace ScopeDetail

// Hands an object the arguments of the `Construct` that its class itself declares. A source answers `Get<Needed>()`.
template <class T, class Source>
void Inject(T& object, const Source& source)
{
    if constexpr (requires { &T::Construct; })
        ScopeDetail::Hand(object, source, &T::Construct);
}

class Scope
{
public:
    explicit Scope(Scope* parent = nullptr) : _parent(parent) {}
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;
    ~Scope() { End(); }

    // Adds a service that this scope makes. Lower orders initialise first; ties as they were bound.
    template <class T, class... Bases>
    T& Bind(int order = 0)
    {
        return Add<T, Bases...>(std::make_shared<T>(), order);
    }

    // Adds a service that was made already, with arguments of its own. From here on the scope owns it.
    template <class T, class... Bases>
    T& Add(std::shared_ptr<T> service, int order = 0);

    // Makes something reachable that someone else owns. No step is called on it.
    template <class T, class... Bases>
    void BindExisting(T& object)
    {
        _byType[typeid(T)] = &object;
        ((_byType[typeid(Bases)] = static_cast<Bases*>(&object)), ...);
    }

    // Hands every service what it needs, then initialises them. Throws if something needed is bound nowhere.
    void Compose();

    // Ends all services in reverse. The scope is empty afterwards.
    void End();

    void Tick();
    // Calls `OnApplication(ApplicationNotice)` on the services that have it.
    void Tell(ApplicationNotice notice);

    template <class T>
    T* Find() const
    {
        return static_cast<T*>(FindByType(typeid(T)));
    }
    template <class T>
    T& Get() const
    {
        if (T* found = Find<T>())
            return *found;
        throw std::logic_error("Nothing is bound as " + ClassName(typeid(T)) + ". Bind it in this scope or one above.");
    }
    void* FindByType(std::type_index type) const;

    Scope* GetParent() const { return _parent; }

private:
    struct Service
    {
        std::shared_ptr<void> object;
        std::function<void()> construct, initialize, tick, dispose;
        std::function<void(ApplicationNotice)> tell;
        int order;
    };

    Scope* _parent;
    std::vector<Service> _services;
    std::unordered_map<std::type_index, void*> _byType;
};

template <class T, class... Bases>
T& Scope::Add(std::shared_ptr<T> service, int order)
{
    T* const object = service.get();
    BindExisting<T, Bases...>(*object);

    Service entry;
    entry.object = std::move(service);
    entry.order = order;
    entry.construct = [this, object] {
        (Inject<Bases>(*object, *this), ...);
        Inject<T>(*object, *this);
    };
    // One that gives a promise is called by whoever waits for it.
    if constexpr (requires {
                      {
                          object->Initialize()
                          } -> std::same_as<void>;
                  })
        entry.initialize = [object] {
            object->Initialize();
        };
    if constexpr (requires { object->Tick(); })
        entry.tick = [object] {
            object->Tick();
        };
    if constexpr (requires { object->OnApplication(ApplicationNotice::Quit); })
        entry.tell = [object](ApplicationNotice notice) {
            object->OnApplication(notice);
        };
    entry.dispose = [object] {
        if constexpr (requires { object->Dispose(); })
            object->Dispose();
        if constexpr (std::is_base_of_v<Owner, T>)
            object->End();
    };
    _services.push_back(std::move(entry));
    return *object;
}
