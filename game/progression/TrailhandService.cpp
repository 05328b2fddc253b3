#include "game/progression/TrailhandService.hpp"

#include "engine/base/LogOnce.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/settings/MountSettings.hpp"
#include "game/config/settings/NewPlayerSettings.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/progression/LevelProgressionService.hpp"

namespace
{
constexpr const char* TrialPlacement = "HorseTrial";
constexpr HorseId PremiumHorse = HorseId::HellStallion;
// Those that come with an offer: by the reward that stands for each.
constexpr std::pair<HorseId, AbstractRewardId> OfferedHorses[] = {
    {HorseId::HellStallion, AbstractRewardId::HellStallion}, {HorseId::HellBike, AbstractRewardId::HellBike}};
} // namespace

void TrailhandService::Construct()
{
    for (const auto& [horse, reward] : OfferedHorses)
        _rewards->granted[reward].Listen(*this, [this, horse = horse] { GrantHorse(horse); });
}

// Also for whoever began to play before there was a stable: nobody who never had a horse is left on foot.
void TrailhandService::Initialize()
{
    const bool hadHorse = HasHorse();
    TakeBackLentHorse();
    const bool hasLostHorse = hadHorse && !GetCurrentHorse();
    if (HasHorse() && hasLostHorse)
        Log::WarningOnce("The balance has no horse {} any more. The hero rides another one.",
                         TextOf(GetCurrentHorseId()));
    if (hasLostHorse || _record->boughtHorseIds.empty())
        GiveFirstHorse();
}

void TrailhandService::GiveFirstHorse()
{
    if (!_config->newPlayerSettings.startGameWithHorse)
        return;
    if (!IsHorseBought(HorseId::BaseHorse))
        AddHorse(HorseId::BaseHorse);
    SetHorse(HorseId::BaseHorse);
    if (IsHorseOwned(PremiumHorse)) // he has paid for it
        SetHorse(PremiumHorse);
}

// A trial ends with the game.
void TrailhandService::TakeBackLentHorse()
{
    if (GetCurrentHorseId() == PremiumHorse && !IsHorseOwned(PremiumHorse))
        _record->currentHorseId = _record->previousHorseId;
}

HorseId TrailhandService::GetCurrentHorseId() const
{
    return _record->currentHorseId;
}

const HorseRow* TrailhandService::GetCurrentHorse() const
{
    return _config->horses.Find(GetCurrentHorseId());
}

bool TrailhandService::IsHorseBought(HorseId horse) const
{
    return Contains(_record->boughtHorseIds, horse);
}

bool TrailhandService::IsHorseOwned(HorseId horse) const
{
    return IsHorseBought(horse) || std::ranges::any_of(OfferedHorses, [&](const auto& offered) {
               return offered.first == horse && _rewards->Has(offered.second);
           });
}

bool TrailhandService::IsHorseLocked(HorseId horse) const
{
    const HorseRow* const row = _config->horses.Find(horse);
    return !row || !_levels->IsUnlocked(row->levelLock);
}

Terms TrailhandService::GetTerms(HorseId horse) const
{
    const HorseRow* const row = _config->horses.Find(horse);
    if (!row || row->IsPremium() || IsHorseBought(horse))
        return {.refusal = {RefusalReason::NotForSale}};
    if (IsHorseLocked(horse))
        return {.refusal = {RefusalReason::Locked}};
    return {.cost = {.price = row->upgradePrice}, .why = {RewardChangeReason::BuyHorse, std::string(NameOf(horse))}};
}

Refusal TrailhandService::CanBuyHorse(HorseId horse) const
{
    return _payments->CanPay(GetTerms(horse));
}

Refusal TrailhandService::BuyHorse(HorseId horse)
{
    return _payments->Pay(
        *this, [=, this] { return GetTerms(horse); },
        [=, this](const Cost&) {
            AddHorse(horse);
            SetHorse(horse);
        });
}

void TrailhandService::AddHorse(HorseId horse)
{
    _record->boughtHorseIds.push_back(horse);
    _events->Raise(HorseBoughtEvent{horse});
}

void TrailhandService::SetHorse(HorseId horse)
{
    const HorseRow* const row = _config->horses.Find(horse);
    if (horse == GetCurrentHorseId() || (horse != HorseId::None && !row))
        return;
    if (horse != PremiumHorse)
        EndTrial();
    const HorseRow* const previous = GetCurrentHorse();
    _record->currentHorseId = horse;
    _events->Raise(HorseChangedEvent{row, previous});
}

void TrailhandService::GrantHorse(HorseId horse)
{
    if (!IsHorseBought(horse))
        AddHorse(horse);
    SetHorse(horse);
    if (horse == PremiumHorse)
        EndTrial(); // it stays
}

// --- lent

float TrailhandService::GetPremiumHorseTrialDuration() const
{
    return _config->mountSettings.premiumHorseTrialDuration;
}

bool TrailhandService::TryShowPremiumHorseTrialVideoAd()
{
    const auto video = _videos->Show(TrialPlacement, {});
    if (video)
        video->earned.Then(*this, [this] { StartTrial(); }).IgnoreErrors();
    return video.has_value();
}

// A second video lengthens it; the horse to return to stays the first one.
void TrailhandService::StartTrial()
{
    if (IsHorseBought(PremiumHorse))
        return;
    if (!std::exchange(_isTrialRunning, true))
        _record->previousHorseId = GetCurrentHorseId();
    _trialEnd.Cancel();
    const float seconds = GetPremiumHorseTrialDuration();
    _trialEnd = _calls->In(*this, Clock::Real, seconds, [this] { SetHorse(_record->previousHorseId); });
    SetHorse(PremiumHorse);
    _events->Raise(PremiumHorseTrialStartedEvent{seconds});
}

void TrailhandService::EndTrial()
{
    if (!std::exchange(_isTrialRunning, false))
        return;
    _trialEnd.Cancel();
    _events->Raise(PremiumHorseTrialFinishedEvent());
}

void TrailhandService::SetAutoLootState(bool isActive)
{
    if (_isAutoLootActive.GetValue() == isActive)
        return;
    _isAutoLootActive.SetValue(isActive);
    _events->Raise(AutoLootStateChangedEvent{isActive});
}
