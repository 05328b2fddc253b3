// What an object needs for its work: a service, or another part of the same creature.
//
//     class CattleYardService : public Owner
//     {
//         …
//         Needed<IPlayerDataService> _record;
//         Needed<const Clocks> _clocks;
//     };
//
// Whoever makes the object (a scope, a scene) hands it that before anything of the object runs: all else exists by
// then, so two may need each other. It outlives the object. Only the name of its class has to be known here.
#pragma once

#include "engine/base/FunctionRef.hpp"

#include <cstddef>
#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// Stands for a class or interface that can be needed. Each has one of its own, so its address tells them apart.
struct Kind
{
    std::string_view name;
};

// "Shop" of "Town::Shop".
constexpr std::string_view GetLastName(std::string_view className)
{
    const std::size_t space = className.substr(0, className.find('<')).rfind("::");
    return space == className.npos ? className : className.substr(space + 2);
}

namespace NeededDetail
{
template <class T>
constexpr std::string_view ClassNameOf()
{
    // "… ClassNameOf() [with T = Shop; …]", or "[T = Shop]"
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    return GetLastName(text.substr(0, text.find_first_of(";]")));
}
template <class T>
inline constexpr Kind KindOfPlain{ClassNameOf<T>()};
} // namespace NeededDetail

template <class T>
constexpr const Kind& KindOf = NeededDetail::KindOfPlain<std::remove_const_t<T>>;

class NeededThing
{
protected:
    explicit NeededThing(const Kind& kind);
    explicit NeededThing(void* thing) : _thing(thing) {}

    void* _thing = nullptr;

private:
    friend class Needs;
};

template <class T>
class Needed : private NeededThing
{
public:
    Needed() : NeededThing(KindOf<T>) {}
    // Handed over by whoever makes the object at a later time.
    explicit Needed(T& thing) : NeededThing(const_cast<std::remove_const_t<T>*>(&thing)) {}

    operator T*() const { return static_cast<T*>(_thing); }
    T* operator->() const { return static_cast<T*>(_thing); }
    T& operator*() const { return *static_cast<T*>(_thing); }
};

// All that an object needs, noted while it is made.
class Needs
{
public:
    using Source = FunctionRef<void*(const Kind&)>; // null if it has none

    // What `make()` returns is a pointer to the new object.
    template <class Make>
    auto Note(Make make)
    {
        const Noting noting(*this);
        auto made = make();
        for (Need& need : _needs)
            need.place -= reinterpret_cast<std::uintptr_t>(std::to_address(made));
        return made;
    }
    // What every T needs, found out once by making one.
    template <class T>
    static const Needs& Of()
    {
        static const Needs needs = [] {
            Needs found;
            found.Note([] { return std::make_unique<T>(); });
            return found;
        }();
        return needs;
    }

    // Throws if the source lacks something.
    void Hand(void* object, std::string_view name, Source source) const;
    // Whether that holds for one of them.
    bool Include(FunctionRef<bool(const Kind&)> test) const;

private:
    friend class NeededThing;
    struct Need
    {
        std::uintptr_t place; // from the object's beginning
        const Kind* kind;
    };
    struct Noting
    {
        explicit Noting(Needs& needs) : outer(std::exchange(_current, &needs)) {}
        ~Noting() { _current = outer; }
        Needs* const outer;
    };
    friend class NeedsNotebook;
    static thread_local Needs* _current; // of what is being made right now
    std::vector<Need> _needs;
};

// The first base of something that is made by hand: notes what the bases and members after it need.
class NeedsNotebook
{
protected:
    NeedsNotebook() : _outer(std::exchange(Needs::_current, &_needs)) {}
    // Once it is made.
    void Close(const void* object)
    {
        Needs::_current = _outer;
        for (auto& need : _needs._needs)
            need.place -= reinterpret_cast<std::uintptr_t>(object);
    }
    const Needs& GetNeeds() const { return _needs; }

private:
    Needs _needs;
    Needs* _outer;
};
