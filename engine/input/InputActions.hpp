// What the player can do with keys, by name: "Sprint", not Space. Which keys do it says
// content/settings/input-actions.json. Actions come in sets; a set is off until someone enables it.
//
//     _interact = &actions.GetSet("Player").GetAction("Interact");
//     _interact->performed.AddListener<&Hero::Interact>(this);
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/input/Input.hpp"

#include <deque>

class Problems;
template <class Record>
class Fields;

using ActionName = std::string_view; // or that of a set; the content's checker looks them up

struct InputBinding
{
    std::vector<Key> keys;                  // any of them
    std::vector<Key> up, down, left, right; // or four directions

    bool IsVector() const { return !(up.empty() && down.empty() && left.empty() && right.empty()); }
    static void Describe(Fields<InputBinding>& fields);
};

class InputAction
{
public:
    const std::string& GetName() const { return _name; }

    // Its own switch, beside that of its set. Only directions heed a key that was down before.
    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool isEnabled) { Switch(_isSetEnabled, isEnabled); }

    bool IsPressed() const { return _isPressed; }
    // Length 1 in one of eight directions, or zero.
    Vector2 GetVector() const { return _vector; }
    // For a button on the screen that stands for it.
    void SetHeld(bool isHeld) { _isHeld = isHeld; }

    Signal<> started;   // the first of its keys goes down
    Signal<> performed; // the same for a key; for directions each change
    Signal<> ended;     // the last one is up again, or it was switched off

private:
    friend class InputActions;
    friend class InputActionSet;

    void Update();
    void Change(bool isPressed, Vector2 vector);
    bool IsDown(const std::vector<Key>& keys) const;
    bool IsAsked() const;
    void Switch(bool isSetEnabled, bool isEnabled);

    const Input* _input = nullptr;
    std::string _name;
    InputBinding _binding;
    Vector2 _vector{0};
    std::uint64_t _onSince = 0; // the frame since which it and its set are both enabled
    bool _isSetEnabled = false;
    bool _isEnabled = true;
    bool _isHeld = false;
    bool _isPressed = false;
};

class InputActionSet
{
public:
    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool isEnabled);
    // Throws for an unknown name.
    InputAction& GetAction(ActionName name);

private:
    friend class InputActions;
    std::string _name;
    std::deque<InputAction> _actions; // they never move
    bool _isEnabled = false;
};

class InputActions
{
public:
    explicit InputActions(const Input& input) : _input(&input) {}

    void Read(std::string_view json, Problems& problems);
    // Throws for an unknown name.
    InputActionSet& GetSet(ActionName name);

    // Once a frame, after the screen has taken what is meant for it.
    void Update();

private:
    const Input* _input;
    std::deque<InputActionSet> _sets;
};
