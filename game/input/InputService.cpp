#include "game/input/InputService.hpp"

#include "engine/ui/Pointer.hpp"

InputService::InputService()
{
    for (const InputType type : {InputType::Player, InputType::UI, InputType::Editor, InputType::MultiTouch})
        _kinds[type].blocks.changed.Listen(*this, [this, type] { Switch(type); });
}

void InputService::Initialize()
{
    _events->Take<&InputService::OnBlock>(this);
}

void InputService::RegisterInputHandler(IInputHandler& handler)
{
    if (std::find(_handlers.begin(), _handlers.end(), &handler) != _handlers.end())
        return;
    _handlers.push_back(&handler);
    IsEnabled(handler.GetInputType()) ? handler.EnableInput() : handler.DisableInput();
}

void InputService::OnBlock(const BlockInputRequest& request)
{
    std::vector<Hold> blocks;
    for (auto& [type, kind] : _kinds)
        if (Includes(request.inputTypes, type))
            blocks.push_back(kind.blocks.Add(request.why));
    request.hold = Join(std::move(blocks));
}

void InputService::Switch(InputType type)
{
    const bool isEnabled = IsEnabled(type);
    if (std::exchange(_kinds[type].isStopped, !isEnabled) == !isEnabled)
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
