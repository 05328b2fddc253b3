#include "engine/platform/Haptics.hpp"

namespace
{
constexpr double TimeOfAPush = 0.1;

int GetStrength(HapticPreset preset)
{
    switch (preset)
    {
    case HapticPreset::None:
        return 0;
    case HapticPreset::Selection:
        return 1;
    case HapticPreset::SoftImpact:
    case HapticPreset::LightImpact:
        return 2;
    case HapticPreset::MediumImpact:
    case HapticPreset::RigidImpact:
        return 3;
    case HapticPreset::HeavyImpact:
        return 4;
    default:
        return 5; // what says how something ended
    }
}
} // namespace

void IHaptics::Play(HapticPreset preset, double now)
{
    if (now - _lastAt < TimeOfAPush && GetStrength(preset) <= GetStrength(_lastPreset))
        return;
    _lastPreset = preset;
    _lastAt = now;
    Push(preset);
}
