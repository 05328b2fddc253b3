// The component classes the world knows, by name and by type. Each enters itself in its own .cpp, with its bases,
// nearest first:
//
//     void ShopPopup::Enter(ComponentTypes& types)
//     {
//         types.Add<ShopPopup, Popup<ShopPayload>, BasePopup>("ShopPopup");
//     }
//
// It can be needed as any of these. A base with a `Describe` of its own that is forgotten does not compile. The
// folder's list only names the classes, `types.List<Lasso, ShopPopup>()`, in the order in which they are stepped.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/scene/ComponentPool.hpp"

#include <deque>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_set>

namespace ComponentDetail
{
template <class T, class Base, class... Listed>
constexpr void CheckBase()
{
    static_assert((std::is_same_v<Base, Listed> || ...) || !Described<Base>,
                  "this Base declares Describe: name it in types.Add<T, Bases...>");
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
    // What it can be needed as, and the component as that.
    std::vector<std::pair<const Kind*, void* (*)(Component&)>> kinds;
    void* FindAs(const Kind& kind, Component& component) const; // null if it is none

    // Makes one, from the first of which it is known what all of them need.
    template <class Make>
    auto Note(Make make) const
    {
        return _needs ? make() : _needs.emplace().Note(make);
    }
    const Needs& GetNeeds() const { return *_needs; }
    bool MayNeed(const ComponentClass& other) const;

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
        added.kinds = {{&KindOf<T>, &As<T, T>}, {&KindOf<Bases>, &As<T, Bases>}...};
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
    // Whether a component can be needed as that.
    bool Include(const Kind& kind) const { return _kinds.contains(&kind); }

private:
    template <class T, class Wanted>
    static void* As(Component& component)
    {
        return static_cast<Wanted*>(static_cast<T*>(&component));
    }
    void AddClass(ComponentClass added);

    std::deque<ComponentClass> _classes; // they never move
    std::unordered_map<std::string, const ComponentClass*> _byName;
    std::unordered_map<std::type_index, const ComponentClass*> _byType;
    std::unordered_set<const Kind*> _kinds;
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
