// Switches each kind of input by who has a reason to stop it, and tells of each change.
#pragma once

#include "engine/base/Reasons.hpp"
#include "game/contracts/Input.hpp"

#include <map>

class Pointer;

// Something that takes input of one kind.
class IInputHandler
{
public:
    virtual ~IInputHandler() = default;
    virtual InputType GetInputType() const = 0;
    virtual void EnableInput() = 0;
    virtual void DisableInput() = 0;
};

class InputService : public Owner
{
public:
    InputService();
    void Initialize();

    // It is switched at once to what holds for its kind. It leaves before it ends.
    void RegisterInputHandler(IInputHandler& handler);
    void UnregisterInputHandler(IInputHandler& handler) { std::erase(_handlers, &handler); }

    bool IsEnabled(InputType type) const { return !_kinds.at(type).blocks.IsHeld(); }
    bool IsPlayerInputEnabled() const { return IsEnabled(InputType::Player); }
    bool IsUiInputEnabled() const { return IsEnabled(InputType::UI); }

private:
    struct Kind
    {
        Reasons<> blocks;
        bool isStopped = false; // as all were told
    };

    void OnBlock(const BlockInputRequest& request);
    void Switch(InputType type);

    Needed<EventManager> _events;
    Needed<Pointer> _pointer;
    std::map<InputType, Kind> _kinds;
    std::vector<IInputHandler*> _handlers;
};
