// The small pushes that a phone gives the hand. The numbers are those of the phones' services.
#pragma once

#include "engine/base/EnumNames.hpp"

#define HAPTIC_PRESETS(X)                                                                                              \
    X(None, -1)                                                                                                        \
    X(Selection, 0)                                                                                                    \
    X(Success, 1)                                                                                                      \
    X(Warning, 2)                                                                                                      \
    X(Failure, 3)                                                                                                      \
    X(LightImpact, 4)                                                                                                  \
    X(MediumImpact, 5)                                                                                                 \
    X(HeavyImpact, 6)                                                                                                  \
    X(RigidImpact, 7)                                                                                                  \
    X(SoftImpact, 8)
DEFINE_IDS(HapticPreset, HAPTIC_PRESETS);

class IHaptics
{
public:
    virtual ~IHaptics() = default;

    virtual void SetEnabled(bool isEnabled) = 0;
    // Nothing is felt while it is switched off.
    virtual void Play(HapticPreset preset) = 0;
};

// A desktop pushes nobody; it remembers what would have been felt last.
class DesktopHaptics : public IHaptics
{
public:
    void SetEnabled(bool isEnabled) override { _isEnabled = isEnabled; }
    void Play(HapticPreset preset) override
    {
        if (_isEnabled)
            _last = preset;
    }
    HapticPreset GetLast() const { return _last; }

private:
    bool _isEnabled = true;
    HapticPreset _last = HapticPreset::None;
};
