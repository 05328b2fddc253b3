// Lets the phone push the player's hand when the game asks for it, unless he has switched that off.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Haptics.hpp"

struct SettingsData;

class HapticsService : public Owner
{
public:
    void Initialize();

    bool AreHapticsEnabled() const;
    void SetState(bool areHapticsEnabled);

private:
    void OnTrigger(const TriggerHapticsPresetEvent& event) { _haptics->Play(event.presetType); }

    Needed<EventManager> _events;
    Needed<IHaptics> _haptics;
    Needed<SettingsData> _record;
};
