// The component classes the world knows, by name and by type. Each folder lists its own, in the order in which they are
// stepped:
//
//     types.List<Lasso, ShopPopup>();
//
// A base with fields of its own says so for those derived from it: `using Base = BasePopup;` in BasePopup. One that is
// forgotten does not compile.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/scene/ComponentPool.hpp"

#include <deque>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

namespace ComponentDetail
{
// The nearest base that says it has fields, or T itself.
template <class T>
struct BaseOf
{
    using Type = Component;
};
template <class T>
    requires requires { typename T::Base; }
struct BaseOf<T>
{
    using Type = typename T::Base;
};

// Only to see which steps the class overrides.
template <class T>
struct Steps : T
{
    using T::LateUpdate;
    using T::Update;
};
template <class Method>
constexpr bool IsOverride = !std::is_same_v<Method, void (Component::*)()>;

#if defined(__GNUC__) && !defined(__clang__) // others cannot name the bases of a class
template <class... Types>
struct TypeList
{
};
template <class T, class Base>
constexpr void CheckBase()
{
    static_assert(!Described<Base> || std::is_base_of_v<Base, typename BaseOf<T>::Type>,
                  "this Base declares Describe: add `using Base = …` to it");
}
template <class T, class... Bases>
constexpr void CheckBases(TypeList<Bases...>)
{
    (CheckBase<T, Bases>(), ...);
}
template <class T>
constexpr void CheckAllBases()
{
    CheckBases<T>(TypeList<__bases(T)...>());
}
#else
template <class T>
constexpr void CheckAllBases()
{}
#endif
} // namespace ComponentDetail

struct ComponentClass
{
    std::string name;
    const std::type_info* type = nullptr;
    std::size_t number = 0; // its place in the order of stepping
    std::size_t size = 0;
    std::size_t alignment = 0;
    bool hasUpdate = false; // of its own; else it is not stepped
    bool hasLateUpdate = false;
    Component* (*makeAt)(void* place) = nullptr;
    Component* (*make)() = nullptr;

    // Calls `make`. The first component that it makes shows what each of this class needs.
    template <class Make>
    auto Note(Make make) const
    {
        return _needs ? make() : _needs.emplace().Note(make);
    }
    const Needs& GetNeeds() const { return *_needs; }

    // The described fields of the class and its bases, and the component as they want it.
    const FieldList& (*fields)() = nullptr;
    void* (*whole)(Component&) = nullptr;
    // One that is in no world, to keep a template's values.
    std::unique_ptr<Component> MakeValues() const;

    // The component as a T, or null if its class is none. The answer is remembered for the class.
    template <class T>
    T* As(Component& component) const;

private:
    static constexpr std::ptrdiff_t Unknown = std::numeric_limits<std::ptrdiff_t>::max();
    static constexpr std::ptrdiff_t IsNone = Unknown - 1;
    static std::size_t CountSearchedTypes();
    template <class T>
    static std::size_t NumberOf()
    {
        static const std::size_t number = CountSearchedTypes();
        return number;
    }
    std::ptrdiff_t Learn(std::size_t number, Component& component, void* (*as)(Component&)) const;

    mutable std::optional<Needs> _needs;
    mutable std::vector<std::ptrdiff_t> _offsets; // by NumberOf: from the component to the T in it
};

class ComponentTypes
{
public:
    template <class... Ts>
    void List()
    {
        (Add<Ts>(std::string(KindOf<Ts>.name)), ...);
    }

    // For one that templates know by another name.
    template <class T>
    void Add(std::string name)
    {
        ComponentDetail::CheckAllBases<T>();
        ComponentClass added;
        added.name = std::move(name);
        added.type = &typeid(T);
        added.size = sizeof(T);
        added.alignment = alignof(T);
        added.hasUpdate = ComponentDetail::IsOverride<decltype(&ComponentDetail::Steps<T>::Update)>;
        added.hasLateUpdate = ComponentDetail::IsOverride<decltype(&ComponentDetail::Steps<T>::LateUpdate)>;
        added.makeAt = [](void* place) -> Component* {
            return new (place) T();
        };
        added.make = []() -> Component* {
            return new T();
        };
        added.fields = []() -> const FieldList& {
            using Base = typename ComponentDetail::BaseOf<T>::Type;
            static const FieldList list = [] {
                if constexpr (std::is_same_v<Base, T> || std::is_same_v<Base, Component>)
                    return Fields<T>::template Collect<Component>();
                else
                    return Fields<T>::template Collect<Base, Component>();
            }();
            return list;
        };
        added.whole = [](Component& component) -> void* {
            return static_cast<T*>(&component);
        };
        AddClass(std::move(added));
        CanBeNeeded<T>();
    }
    // Others of the same actor can need such a component. Only bases that are not listed themselves have to be named.
    template <class T>
    void CanBeNeeded()
    {
        _asKind[&KindOf<T>] = [](Component& component) -> void* {
            return component.GetClass().template As<T>(component);
        };
    }

    const ComponentClass* Find(std::string_view name) const;
    const ComponentClass* Find(const std::type_info& type) const;
    const std::deque<ComponentClass>& GetAll() const { return _classes; }
    // The component as that kind, null if it is none. Nothing if no component ever is.
    using AsKind = void* (*)(Component&);
    AsKind FindAsKind(const Kind& kind) const
    {
        const auto found = _asKind.find(&kind);
        return found == _asKind.end() ? nullptr : found->second;
    }

private:
    void AddClass(ComponentClass added);

    std::deque<ComponentClass> _classes; // they never move
    std::unordered_map<std::string, const ComponentClass*> _byName;
    std::unordered_map<std::type_index, const ComponentClass*> _byType;
    std::unordered_map<const Kind*, AsKind> _asKind;
};

template <class T>
T* ComponentClass::As(Component& component) const
{
    const std::size_t number = NumberOf<T>();
    std::ptrdiff_t offset = number < _offsets.size() ? _offsets[number] : Unknown;
    if (offset == Unknown)
        offset = Learn(number, component, [](Component& each) -> void* { return dynamic_cast<T*>(&each); });
    return offset == IsNone ? nullptr : reinterpret_cast<T*>(reinterpret_cast<std::byte*>(&component) + offset);
}
