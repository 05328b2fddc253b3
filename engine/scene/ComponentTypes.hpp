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
    std::unique_ptr<ComponentPool> (*makePool)(const ComponentClass&) = nullptr;

    // Makes one, from the first of which it is known what all of them need.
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
        added.makePool = [](const ComponentClass& self) -> std::unique_ptr<ComponentPool> {
            return std::make_unique<PoolOf<T>>(self);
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
        added.makeValues = [](const ComponentClass& self) -> std::unique_ptr<Component> {
            auto values = std::make_unique<T>();
            static_cast<Component&>(*values)._class = &self;
            return values;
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
