// Switches each kind of input by who has a reason to stop it, and tells of each change.
#pragma once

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
    void Construct(EventManager& events, Pointer& pointer);
    void Initialize();

    // It is switched at once to what holds for its kind. It leaves before it ends.
    void RegisterInputHandler(IInputHandler& handler);
    void UnregisterInputHandler(IInputHandler& handler) { std::erase(_handlers, &handler); }

    bool IsEnabled(InputType type) const { return !_reasons.contains(type); }
    bool IsPlayerInputEnabled() const { return IsEnabled(InputType::Player); }
    bool IsUiInputEnabled() const { return IsEnabled(InputType::UI); }

private:
    using Reasons = std::vector<std::shared_ptr<const std::string>>;

    void OnSetInputState(const SetInputStateEvent& event);
    void Change(InputType type, const SetInputStateEvent& event);

    EventManager* _events = nullptr;
    Pointer* _pointer = nullptr;
    std::map<InputType, Reasons> _reasons; // of those that are stopped
    std::vector<IInputHandler*> _handlers;
};
