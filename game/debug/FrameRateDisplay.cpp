#include "game/debug/FrameRateDisplay.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiText.hpp"

#include <cmath>

void FrameRateText::Describe(Fields<FrameRateText>& fields)
{
    fields.Add<&FrameRateText::_text>("text");
}

void FrameRateText::Update()
{
    ++_frames;
    _longest = std::max(_longest, _clocks->GetDelta(Clock::Frame));
    const double now = _clocks->Get(Clock::Real);
    if (now - _since < 1)
        return;
    _text->SetText(Log::Format("{} fps, {} ms", std::lround(_frames / (now - _since)), std::lround(_longest * 1000)));
    _since = now;
    _frames = 0;
    _longest = 0;
}

void FrameRateDisplay::SetShown(bool isShown)
{
    if (isShown && !_display)
        _display = &_templates->Create("cheat-frame-rate");
    if (_display)
        _display->SetActive(isShown);
}
