// Lets the phone push the player's hand when the game asks for it, unless he has switched that off.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Haptics.hpp"

class IPlayerDataService;

class HapticsService : public Owner
{
public:
    void Construct(EventManager& events, IHaptics& haptics, IPlayerDataService& record);
    void Initialize();

    bool AreHapticsEnabled() const;
    void SetState(bool areHapticsEnabled);

private:
    void OnTrigger(const TriggerHapticsPresetEvent& event) { _haptics->Play(event.presetType); }

    EventManager* _events = nullptr;
    IHaptics* _haptics = nullptr;
    IPlayerDataService* _record = nullptr;
};
