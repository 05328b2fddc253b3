#include "game/core/sound/HapticsService.hpp"

#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/record/PlayerData.hpp"

void HapticsService::Initialize()
{
    _events->Take<&HapticsService::OnTrigger>(this);
    _haptics->SetEnabled(AreHapticsEnabled());
}

bool HapticsService::AreHapticsEnabled() const
{
    return _record->GetPlayerData().settingsData.areHapticsEnabled;
}

void HapticsService::SetState(bool areHapticsEnabled)
{
    _record->GetPlayerData().settingsData.areHapticsEnabled = areHapticsEnabled;
    _haptics->SetEnabled(areHapticsEnabled);
}
