#include "engine/audio/Voice.hpp"

void Voice::Stop(float seconds)
{
    if (const auto state = _state.lock())
    {
        state->volume.To(0, seconds);
        state->isStopping = true;
    }
}

void Voice::SetVolume(float volume, float seconds)
{
    if (const auto state = _state.lock(); state && !state->isStopping)
        state->volume.To(volume, seconds);
}

void Voice::SetPitch(float pitch)
{
    if (const auto state = _state.lock())
    {
        state->settings.pitch = pitch;
        if (state->source)
            state->source->SetPitch(pitch);
    }
}

void Voice::MoveTo(Vector2 at)
{
    if (const auto state = _state.lock())
        state->settings.at = at;
}

float Voice::GetTime() const
{
    const auto state = _state.lock();
    return !state ? 0 : state->source ? state->source->GetTime() : state->settings.from;
}

void Voice::SetTime(float seconds)
{
    if (const auto state = _state.lock())
    {
        state->settings.from = seconds;
        if (state->source)
            state->source->SetTime(seconds);
    }
}
