// A value that tells whoever is bound to it each time it is set, also to the value it has already.
//
//     BindableProperty<int> _loaded{6};                       // kept by the one who sets it
//     const IBindableProperty<int>& GetLoaded() const;        // handed out to those who only look
//
//     gun.GetLoaded().Bind<&AmmoView::Show>(this);            // a method without arguments, of the new value, or of
//                                                             // the old and the new; called at once and on every set
//     gun.GetLoaded().Bind(*this, [this](int now) { … }, false);  // or a function; not called before the next set
//
// On a set, those without arguments are called first, then those of the new value, then those of both; each kind in the
// order of binding. Binding twice means being called twice. A binding ends with its owner.
#pragma once

#include "engine/base/Signal.hpp"

#include <array>

template <class T>
class IBindableProperty
{
public:
    IBindableProperty(const IBindableProperty&) = delete;
    IBindableProperty& operator=(const IBindableProperty&) = delete;

    const T& GetValue() const { return _value; }

    template <auto Method, class Object>
    void Bind(Object* object, bool callImmediately = true) const
    {
        Add(object, &MethodKey<Method>, *object, callImmediately, Call<Method, Object>{object});
    }
    template <class Function>
    void Bind(const Owner& owner, Function function, bool callImmediately = true) const
    {
        Add(&owner, nullptr, owner, callImmediately, std::move(function));
    }

    // Takes back the latest binding of that method; none is fine too.
    template <auto Method, class Object>
    void UnBind(Object* object) const;

    // Counts one kind only: those without arguments, else those of the new value, else those of both.
    int GetListenerCount() const;

protected:
    IBindableProperty() = default;
    explicit IBindableProperty(T value) : _oldValue(value), _value(std::move(value)) {}
    ~IBindableProperty() = default;

    void Set(T value);

private:
    // A lambda would have no name in the log.
    template <auto Method, class Object>
    struct Call
    {
        Object* object;
        template <class... Values>
        auto operator()(Values&&... values) const -> decltype((object->*Method)(values...))
        {
            (object->*Method)(values...);
        }
    };

    template <class Function>
    void Add(const void* object, const char* method, const Owner& owner, bool callImmediately, Function function) const;

    T _oldValue{};
    T _value{};
    mutable std::array<Listeners<const T&, const T&>, 3> _listeners; // by the number of their arguments
    Owner _self; // tells a round of calls that the property was destroyed in it
};

template <class T>
class BindableProperty : public IBindableProperty<T>
{
public:
    BindableProperty() = default;
    explicit BindableProperty(T value) : IBindableProperty<T>(std::move(value)) {}

    void SetValue(T value) { this->Set(std::move(value)); }
};

template <class T>
template <class Function>
void IBindableProperty<T>::Add(const void* object, const char* method, const Owner& owner, bool callImmediately,
                               Function function) const
{
    constexpr std::size_t Arguments = std::is_invocable_v<Function&, const T&, const T&> ? 2
                                      : std::is_invocable_v<Function&, const T&>         ? 1
                                                                                         : 0;
    const auto call = _listeners[Arguments].Add(
        object, method, owner,
        [function = std::move(function)]([[maybe_unused]] const T& old, [[maybe_unused]] const T& now) mutable {
            if constexpr (Arguments == 2)
                function(old, now);
            else if constexpr (Arguments == 1)
                function(now);
            else
                function();
        });
    if (callImmediately)
        (*call)(_oldValue, _value);
}

template <class T>
template <auto Method, class Object>
void IBindableProperty<T>::UnBind(Object* object) const
{
    for (auto& listeners : _listeners)
        listeners.Remove(object, &MethodKey<Method>);
}

template <class T>
int IBindableProperty<T>::GetListenerCount() const
{
    for (const auto& listeners : _listeners)
        if (const std::size_t count = listeners.Count())
            return static_cast<int>(count);
    return 0;
}

template <class T>
void IBindableProperty<T>::Set(T value)
{
    const bool isSame = _value == value || (_value != _value && value != value); // two that are no numbers are equal
    if (!isSame)
        _oldValue = _value;
    _value = value;

    const LifeRef life = _self.GetLife();
    for (std::size_t kind = 0; !life.expired() && kind < _listeners.size(); ++kind)
        _listeners[kind].ForEach([&](const auto& call) {
            Guarded([&] { call(_oldValue, value); }, &call.target_type());
            return !life.expired();
        });
}
