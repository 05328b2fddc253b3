// Switches the player's, the screen's and the keyboard's input by who has a reason to stop it, and tells of each
// change.
#pragma once

#include "game/contracts/Input.hpp"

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

    bool IsPlayerInputEnabled() const { return _player.empty(); }
    bool IsUiInputEnabled() const { return _ui.empty(); }

private:
    using Reasons = std::vector<std::shared_ptr<const std::string>>;

    void OnSetInputState(const SetInputStateEvent& event);
    void Change(Reasons& reasons, InputType type, const SetInputStateEvent& event);
    bool IsEnabled(InputType type) const;

    EventManager* _events = nullptr;
    Pointer* _pointer = nullptr;
    Reasons _player, _ui;
    std::vector<IInputHandler*> _handlers;
};
