// A reference to something in the world that may be destroyed while it is held. It reads as null from then on.
//
//     Ref<Cow> _roped;
//     if (Cow* cow = _roped.Get()) …
//
// T may be a component class, a base of it or an interface it implements, or GameObject.
#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <type_traits>

// The base of what references can be held to. Main thread only.
class Referable
{
public:
    Referable() = default;
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

    // Outlives its object and is used again for another, with the next generation.
    struct LifeRecord
    {
        std::uint32_t generation;
    };
    LifeRecord* GetLifeRecord() const;

protected:
    virtual ~Referable();

private:
    mutable LifeRecord* _record = nullptr;
};

// `caller` is the compiler's name for the method, which says of what.
[[noreturn]] void ThrowGone(std::string_view caller);

template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : _target(target)
    {
        if (target)
            Watch(*target);
    }
    template <class Derived>
        requires(std::is_convertible_v<Derived*, T*> && !std::is_same_v<Derived, T>)
    Ref(Derived* target) : _target(target)
    {
        if (target)
            Watch(*target);
    }
    template <class Derived>
        requires(std::is_convertible_v<Derived*, T*> && !std::is_same_v<Derived, T>)
    Ref(const Ref<Derived>& other) : Ref(other.Get())
    {}

    T* Get() const { return _record && _record->generation == _generation ? _target : nullptr; }
    // Using what is gone throws: a step of a component fails, not the game.
    T* operator->() const { return &Need(__PRETTY_FUNCTION__); }
    T& operator*() const { return Need(__PRETTY_FUNCTION__); }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }

    // In a prototype's values a reference holds a number in place of a target (Prototype.hpp). It reads as null.
    static Ref Placeholder(std::uint32_t number)
    {
        Ref ref;
        ref._generation = number;
        return ref;
    }
    std::uint32_t GetPlaceholder() const { return _record ? 0 : _generation; }

    bool operator==(const T* other) const { return Get() == other; }

private:
    T& Need(const char* caller) const
    {
        if (T* const target = Get()) [[likely]]
            return *target;
        ThrowGone(caller);
    }
    template <class U>
    void Watch(U& target)
    {
        if constexpr (std::is_convertible_v<U*, const Referable*>)
            _record = static_cast<const Referable&>(target).GetLifeRecord();
        else if (const auto* referable = dynamic_cast<const Referable*>(&target)) // an interface
            _record = referable->GetLifeRecord();
        _generation = _record ? _record->generation : 0;
    }

    T* _target = nullptr;
    Referable::LifeRecord* _record = nullptr;
    std::uint32_t _generation = 0;
};

template <class T>
struct std::hash<Ref<T>>
{
    std::size_t operator()(const Ref<T>& ref) const { return std::hash<const T*>()(ref.Get()); }
};
