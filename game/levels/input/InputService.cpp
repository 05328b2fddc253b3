#include "game/levels/input/InputService.hpp"

#include "engine/ui/Pointer.hpp"

void InputService::Construct(EventManager& events, Pointer& pointer)
{
    _events = &events;
    _pointer = &pointer;
}

void InputService::Initialize()
{
    _events->AddListener<&InputService::OnSetInputState>(this);
}

void InputService::RegisterInputHandler(IInputHandler& handler)
{
    if (std::find(_handlers.begin(), _handlers.end(), &handler) != _handlers.end())
        return;
    _handlers.push_back(&handler);
    IsEnabled(handler.GetInputType()) ? handler.EnableInput() : handler.DisableInput();
}

bool InputService::IsEnabled(InputType type) const
{
    return type == InputType::Player ? IsPlayerInputEnabled() : type == InputType::UI ? IsUiInputEnabled() : true;
}

void InputService::OnSetInputState(const SetInputStateEvent& event)
{
    if (Includes(event.inputTypes, InputType::Player))
        Change(_player, InputType::Player, event);
    if (Includes(event.inputTypes, InputType::UI))
        Change(_ui, InputType::UI, event);
}

void InputService::Change(Reasons& reasons, InputType type, const SetInputStateEvent& event)
{
    const bool wasEnabled = reasons.empty();
    std::erase(reasons, event.reason);
    if (!event.isEnabled)
        reasons.push_back(event.reason);
    const bool isEnabled = reasons.empty();
    if (isEnabled == wasEnabled)
        return;

    if (type == InputType::UI)
        _pointer->SetEnabled(isEnabled);
    for (std::size_t i = 0; i < _handlers.size(); ++i)
        if (_handlers[i]->GetInputType() == type)
            isEnabled ? _handlers[i]->EnableInput() : _handlers[i]->DisableInput();
    _events->Raise(InputStateChangedEvent{type, isEnabled});
}
