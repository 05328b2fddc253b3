#include "game/core/sound/HapticsService.hpp"
#include "game/playerdata/record/PlayerData.hpp"

void HapticsService::Initialize()
{
    _events->Take<&HapticsService::OnTrigger>(this);
    _haptics->SetEnabled(AreHapticsEnabled());
}

bool HapticsService::AreHapticsEnabled() const
{
    return _record->areHapticsEnabled;
}

void HapticsService::SetState(bool areHapticsEnabled)
{
    _record->areHapticsEnabled = areHapticsEnabled;
    _haptics->SetEnabled(areHapticsEnabled);
}
