#include "game/playerdata/save/PlayerSaveSchedulingService.hpp"

#include "engine/base/EventManager.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/SavingSettings.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/Purchases.hpp"

void PlayerSaveSchedulingService::Construct()
{
    _events->AddListener<&PlayerSaveSchedulingService::OnPurchase>(this);
    _events->AddListener<&PlayerSaveSchedulingService::OnLevelUp>(this);
}

void PlayerSaveSchedulingService::Initialize()
{
    SaveLocal();
    SaveRemote();
}

void PlayerSaveSchedulingService::SaveLocal()
{
    _record->SaveLocal();
    const float interval = std::max(_config->savingSettings.secondsBetweenLocalAutoSaves, ShortestInterval);
    _calls->Replace(_nextLocal, *this, Clock::Real, interval, [this] { SaveLocal(); });
}

void PlayerSaveSchedulingService::SaveRemote()
{
    _record->SaveRemote();
    const float interval = std::max(_config->savingSettings.secondsBetweenRemoteAutoSaves, ShortestInterval);
    _calls->Replace(_nextRemote, *this, Clock::Real, interval, [this] { SaveRemote(); });
}

void PlayerSaveSchedulingService::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::FocusLost)
        SaveLocal();
    else if (notice == ApplicationNotice::Pause || notice == ApplicationNotice::Quit)
        _record->SaveLocalNow();
}

// In the next frame: all that the level brings is the player's by then.
void PlayerSaveSchedulingService::OnLevelUp(const ProgressionLevelUpEvent&)
{
    _calls->Replace(_nextLocal, *this, Clock::Real, 0, [this] { SaveLocal(); });
}

void PlayerSaveSchedulingService::OnPurchase(const PurchaseCompletedEvent&)
{
    SaveLocal();
    SaveRemote();
}
