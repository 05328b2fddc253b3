#include "game/debug/TimeScaleDebugController.hpp"

#include "engine/base/TimeScaleService.hpp"
#include "engine/input/Input.hpp"
#include "game/contracts/Cheats.hpp"

namespace
{
constexpr std::pair<Key, float> TimeScales[] = {{Key::Digit1, 1.0f},  {Key::Digit2, 2.0f}, {Key::Digit3, 5.0f},
                                                {Key::Digit4, 10.0f}, {Key::Digit8, 0.1f}, {Key::Digit9, 0.5f},
                                                {Key::Digit0, 0.0f}};
}

void TimeScaleDebugController::Initialize()
{
    _events->AddListener<&TimeScaleDebugController::OnNoClip>(this);
}

void TimeScaleDebugController::Tick()
{
    if (_input->IsTyping())
        return;
    for (const auto& [key, scale] : TimeScales)
        if (_input->WasPressed(key))
            SetTimeScale(scale);
    const bool isNoClipWanted = _isNoClipCheated || _input->IsPressed(Key::Shift);
    if (isNoClipWanted == _isNoClip)
        return;
    const bool isCheated = _isNoClipCheated;
    _events->Raise(ToggleNoClipEvent{isNoClipWanted});
    _isNoClipCheated = isCheated;
}

void TimeScaleDebugController::OnNoClip(const ToggleNoClipEvent& event)
{
    _isNoClip = _isNoClipCheated = event.isEnabled;
}

void TimeScaleDebugController::SetTimeScale(float scale)
{
    _scale = _time->AddTimeScaleOverride("the keys for it", scale);
}
