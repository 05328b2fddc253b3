#include "game/input/InputService.hpp"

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

void InputService::OnSetInputState(const SetInputStateEvent& event)
{
    for (const InputType type : {InputType::Player, InputType::UI, InputType::Editor, InputType::MultiTouch})
        if (Includes(event.inputTypes, type))
            Change(type, event);
}

void InputService::Change(InputType type, const SetInputStateEvent& event)
{
    const bool wasEnabled = IsEnabled(type);
    Reasons& reasons = _reasons[type];
    std::erase(reasons, event.reason);
    if (!event.isEnabled)
        reasons.push_back(event.reason);
    const bool isEnabled = reasons.empty();
    if (isEnabled)
        _reasons.erase(type);
    if (isEnabled == wasEnabled)
        return;

    if (type == InputType::UI)
        _pointer->SetEnabled(isEnabled);
    if (type == InputType::MultiTouch)
        _pointer->SetMultiTouch(isEnabled);
    for (std::size_t i = 0; i < _handlers.size(); ++i)
        if (_handlers[i]->GetInputType() == type)
            isEnabled ? _handlers[i]->EnableInput() : _handlers[i]->DisableInput();
    _events->Raise(InputStateChangedEvent{type, isEnabled});
}
