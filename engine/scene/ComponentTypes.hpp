// The component classes the world knows, by name and by type. Each enters itself in its own .cpp, with its bases,
// nearest first:
//
//     void ShopPopup::Enter(ComponentTypes& types)
//     {
//         types.Add<ShopPopup, Popup<ShopPayload>, BasePopup>("ShopPopup");
//     }
//
// A base with a `Construct` or `Describe` of its own that is forgotten does not compile. The folder's list only names
// the classes, `types.List<Lasso, ShopPopup>()`, in the order in which they are stepped.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/scene/ComponentPool.hpp"
#include "engine/scene/Resolver.hpp"

#include <deque>
#include <limits>
#include <string>
#include <string_view>

namespace ComponentDetail
{
template <class Construct>
struct DeclarerOf;
template <class Declarer, class... Needs>
struct DeclarerOf<void (Declarer::*)(Needs...)>
{
    using Type = Declarer;
};

template <class T>
constexpr bool DeclaresConstruct = false;
template <class T>
requires requires
{
    &T::Construct;
}
constexpr bool DeclaresConstruct<T> = std::is_same_v<typename DeclarerOf<decltype(&T::Construct)>::Type, T>;

// Whether one of the things it is handed is that component.
template <class Need>
bool IsA(Component& component);
template <class Declarer, class... Needs>
bool AsksFor(void (Declarer::*)(Needs&...), [[maybe_unused]] Component& other)
{
    return (IsA<Needs>(other) || ...);
}
template <class T>
bool AsksFor(Component& other)
{
    if constexpr (requires { &T::Construct; })
        return AsksFor(&T::Construct, other);
    else
        return false;
}

template <class T, class Base, class... Listed>
constexpr void CheckBase()
{
    static_assert((std::is_same_v<Base, Listed> || ...) || !(DeclaresConstruct<Base> || Described<Base>),
                  "this Base declares Construct or Describe: name it in types.Add<T, Bases...>");
}

#if defined(__GNUC__) && !defined(__clang__) // others cannot name the bases of a class
template <class... Types>
struct TypeList
{
};
template <class T, class... Listed, class... Bases>
constexpr void CheckBases(TypeList<Bases...>)
{
    (CheckBase<T, Bases, Listed...>(), ...);
}
template <class T, class... Listed>
constexpr void CheckAllBases()
{
    CheckBases<T, Listed...>(TypeList<__bases(T)...>());
}
#else
template <class T, class... Listed>
constexpr void CheckAllBases()
{}
#endif
} // namespace ComponentDetail

struct ComponentClass
{
    std::string name;
    const std::type_info* type = nullptr;
    std::size_t number = 0; // its place in the order of stepping
    std::unique_ptr<ComponentPool> (*makePool)(const ComponentClass&) = nullptr;
    void (*construct)(Component&, const Resolver&) = nullptr; // bases first
    bool (*asksFor)(Component& other) = nullptr;              // whether `construct` may want to be handed it

    // The described fields of the class and its bases, and the component as they want it.
    const FieldList& (*fields)() = nullptr;
    void* (*whole)(Component&) = nullptr;
    // One that is in no world, to keep a template's values.
    std::unique_ptr<Component> (*makeValues)(const ComponentClass&) = nullptr;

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
    mutable std::vector<std::ptrdiff_t> _offsets; // by NumberOf: from the component to the T in it
};

class ComponentTypes
{
public:
    template <class... Ts>
    void List()
    {
        (Ts::Enter(*this), ...);
    }

    template <class T, class... Bases>
    void Add(std::string name)
    {
        ComponentDetail::CheckAllBases<T, Bases..., Component>();
        ComponentClass added;
        added.name = std::move(name);
        added.type = &typeid(T);
        added.makePool = [](const ComponentClass& self) -> std::unique_ptr<ComponentPool> {
            return std::make_unique<PoolOf<T>>(self);
        };
        added.construct = [](Component& component, const Resolver& resolver) {
            ConstructLevels<T, T, Bases...>(static_cast<T&>(component), resolver);
        };
        added.asksFor = [](Component& other) {
            return ComponentDetail::AsksFor<T>(other) || (ComponentDetail::AsksFor<Bases>(other) || ...);
        };
        added.fields = []() -> const FieldList& {
            static const FieldList list = Fields<T>::template Collect<Bases..., Component>();
            return list;
        };
        added.whole = [](Component& component) -> void* {
            return static_cast<T*>(&component);
        };
        added.makeValues = [](const ComponentClass& self) -> std::unique_ptr<Component> {
            auto values = std::make_unique<T>();
            static_cast<Component&>(*values)._class = &self;
            return values;
        };
        AddClass(std::move(added));
    }

    const ComponentClass* Find(std::string_view name) const;
    const ComponentClass* Find(const std::type_info& type) const;
    const std::deque<ComponentClass>& GetAll() const { return _classes; }

private:
    // Farthest base first.
    template <class T, class Level, class... Further>
    static void ConstructLevels(T& object, const Resolver& resolver)
    {
        if constexpr (sizeof...(Further) > 0)
            ConstructLevels<T, Further...>(object, resolver);
        Inject<Level>(object, resolver);
    }
    void AddClass(ComponentClass added);

    std::deque<ComponentClass> _classes; // they never move
    std::unordered_map<std::string, const ComponentClass*> _byName;
    std::unordered_map<std::type_index, const ComponentClass*> _byType;
};

template <class T>
T* ComponentClass::As(Component& component) const
{
    const std::size_t number = NumberOf<T>();
    if (number >= _offsets.size())
        _offsets.resize(number + 1, Unknown);
    std::ptrdiff_t& offset = _offsets[number];
    if (offset == Unknown)
    {
        T* const found = dynamic_cast<T*>(&component);
        offset = found ? reinterpret_cast<std::byte*>(found) - reinterpret_cast<std::byte*>(&component) : IsNone;
    }
    return offset == IsNone ? nullptr : reinterpret_cast<T*>(reinterpret_cast<std::byte*>(&component) + offset);
}

template <class Need>
bool ComponentDetail::IsA(Component& component)
{
    if constexpr (std::is_polymorphic_v<Need>)
        return component.GetClass().template As<std::remove_const_t<Need>>(component) != nullptr;
    else
        return false;
}
