// A few states by label, each with what is done when it is entered, at each step and when it is left. It runs nothing
// by itself: its owner steps it.
//
//     _states.AddState(GunState::Idle, [this] { Rest(); }, [this] { LookForTarget(); });
//     _states.AddState(GunState::Reload, [this] { StartReload(); });
//     _states.SetState(GunState::Idle);
//     … _states.Update();
//
// Setting the state it is in already leaves and enters it again.
#pragma once

#include "engine/base/Signal.hpp"

#include <map>
#include <stdexcept>

template <class T>
class StateMachine
{
public:
    using Deed = std::function<void()>;

    // A label that is there already is described anew, for the next time it is entered.
    void AddState(T label, Deed onStart = nullptr, Deed onUpdate = nullptr, Deed onStop = nullptr)
    {
        _states[label] =
            std::make_shared<const State>(State{label, std::move(onStart), std::move(onUpdate), std::move(onStop)});
    }

    // Entering it puts the inner machine into its start state, stepping it steps that one. Leaving it stops nothing.
    template <class Inner>
    void AddState(T label, StateMachine<Inner>& inner, Inner start)
    {
        AddState(label, [&inner, start] { inner.SetState(start); }, [&inner] { inner.Update(); });
    }

    // Only once a state was set.
    T GetState() const { return _current->label; }
    // Leaves the old state, tells of the new one, enters it. Throws if it was never added.
    void SetState(T label)
    {
        Do(&State::onStop);
        const auto found = _states.find(label);
        if (found == _states.end())
            throw std::logic_error("A state was set that was never added.");
        _current = found->second;
        stateChanged.Notify(label);
        Do(&State::onStart); // of the state it is in now, if a listener set another
    }

    void Update() { Do(&State::onUpdate); }

    Signal<T> stateChanged;

private:
    struct State
    {
        T label;
        Deed onStart, onUpdate, onStop;
    };

    void Do(Deed State::* deed)
    {
        if (const auto state = _current; state && (*state).*deed)
            ((*state).*deed)();
    }

    std::map<T, std::shared_ptr<const State>> _states;
    std::shared_ptr<const State> _current;
};
