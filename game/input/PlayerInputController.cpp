#include "game/input/PlayerInputController.hpp"

void PlayerInputController::Initialize()
{
    _player = &_actions->GetSet("Player");
    _player->GetAction("Move").started.Listen(*this, [this] { moveStarted.Notify(); });
    _inputs->RegisterInputHandler(*this);
}

void PlayerInputController::Dispose()
{
    _player->SetEnabled(false);
    _inputs->UnregisterInputHandler(*this);
}

Vector2 PlayerInputController::GetMoveInput() const
{
    const InputAction& move = _player->GetAction("Move");
    if (move.IsPressed())
        return move.GetVector();
    return _stick ? _stick->GetValue() : Vector2(0);
}

void PlayerInputController::SetStick(IMoveStick* stick)
{
    _stick = stick;
    if (_stick)
        _isEnabled ? _stick->Enable() : _stick->Disable();
}

void PlayerInputController::EnableInput()
{
    _isEnabled = true;
    _player->SetEnabled(true);
    if (_stick)
        _stick->Enable();
}

void PlayerInputController::DisableInput()
{
    _isEnabled = false;
    _player->SetEnabled(false);
    if (_stick)
        _stick->Disable();
}
