// Services of one span of the game's life (the application, a scene, a level, an actor), made and ended together.
//
//     Scope level(&gameplay);
//     level.Bind<CattleYardService, ICattleYardService>();      // as itself and as what it is reached by
//     level.Compose();
//
// A service says what it needs by its members, `Needed<IConfigService> _config` (Needed.hpp): once all are made, the
// scope, or one above it, hands it that. Then come `Construct()`, for what has to be ready before any other begins;
// `Initialize()` in its stated order; `Tick()` once a frame; and at the end `Dispose()` in reverse.
#pragma once

#include "engine/base/Needed.hpp"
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
        return Add<T, Bases...>([] { return std::make_shared<T>(); }, order);
    }
    // The same, with arguments of its own.
    template <class T, class... Bases, class... Arguments>
    T& Make(Arguments&&... arguments)
    {
        return Add<T, Bases...>([&] { return std::make_shared<T>(std::forward<Arguments>(arguments)...); }, 0);
    }

    // One that was made already and needs nothing. From here on the scope owns it.
    template <class T, class... Bases>
    T& Keep(std::shared_ptr<T> service)
    {
        return Add<T, Bases...>([&] { return std::move(service); }, 0);
    }

    // Makes something reachable that someone else owns. No step is called on it.
    template <class T, class... Bases>
    void BindExisting(T& object)
    {
        _byKind[&KindOf<T>] = const_cast<std::remove_const_t<T>*>(&object);
        ((_byKind[&KindOf<Bases>] = static_cast<Bases*>(&object)), ...);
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
        return static_cast<T*>(Find(KindOf<T>));
    }
    template <class T>
    T& Get() const
    {
        if (T* found = Find<T>())
            return *found;
        throw std::logic_error("Nothing is bound as " + std::string(KindOf<T>.name) +
                               ". Bind it in this scope or one above.");
    }
    void* Find(const Kind& kind) const;
    // Makes something that is no service, and hands it what it needs.
    template <class T, class... Arguments>
    std::shared_ptr<T> Create(Arguments&&... arguments) const
    {
        Needs needs;
        const auto made = needs.Note([&] { return std::make_shared<T>(std::forward<Arguments>(arguments)...); });
        Hand(made.get(), needs, KindOf<T>);
        if constexpr (requires { made->Construct(); })
            made->Construct();
        return made;
    }

    Scope* GetParent() const { return _parent; }

private:
    template <class T, class... Bases, class Maker>
    T& Add(Maker make, int order);
    void Hand(void* object, const Needs& needs, const Kind& kind) const;

    struct Service
    {
        std::shared_ptr<void> object;
        Needs needs;
        const Kind* kind;
        std::function<void()> construct, initialize, tick, dispose;
        std::function<void(ApplicationNotice)> tell;
        int order;
    };

    Scope* _parent;
    std::vector<Service> _services;
    std::unordered_map<const Kind*, void*> _byKind;
    bool _isReady = false; // all of them have what they need
};

template <class T, class... Bases, class Maker>
T& Scope::Add(Maker make, int order)
{
    Service entry;
    const std::shared_ptr<T> service = entry.needs.Note(make);
    T* const object = service.get();
    BindExisting<T, Bases...>(*object);
    entry.kind = &KindOf<T>;
    entry.object = service;
    entry.order = order;
    if constexpr (requires { object->Construct(); })
        entry.construct = [object] {
            object->Construct();
        };
    // An Initialize that returns a promise is not called here, but by whoever awaits it.
    if constexpr (requires {
                      { object->Initialize() } -> std::same_as<void>;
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
        static_cast<void>(object); // some have nothing to dispose of
        if constexpr (requires { object->Dispose(); })
            object->Dispose();
        if constexpr (std::is_base_of_v<Owner, T>)
            object->End();
    };
    _services.push_back(std::move(entry));
    return *object;
}
