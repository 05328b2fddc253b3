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
    // Nothing is felt while it is switched off. Within a tenth of a second, only what is stronger than the last push is
    // felt as well: a hand cannot tell more apart. `now` is in seconds, by any clock that does not stand still.
    void Play(HapticPreset preset, double now);

protected:
    virtual void Push(HapticPreset preset) = 0;

private:
    HapticPreset _lastPreset = HapticPreset::None;
    double _lastAt = -1;
};

// A desktop pushes nobody; it remembers what would have been felt last.
class DesktopHaptics : public IHaptics
{
public:
    void SetEnabled(bool isEnabled) override { _isEnabled = isEnabled; }
    HapticPreset GetLast() const { return _last; }

protected:
    void Push(HapticPreset preset) override
    {
        if (_isEnabled)
            _last = preset;
    }

private:
    bool _isEnabled = true;
    HapticPreset _last = HapticPreset::None;
};
