#include "game/shop/adverts/InterstitialsService.hpp"

#include "engine/base/TimeProviderService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/settings/AdvertSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Input.hpp"
#include "game/hero/TrailhandNearEntitiesChecker.hpp"
#include "game/playerdata/record/ShopData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/shop/adverts/AdsService.hpp"

void InterstitialsService::Initialize()
{
    if (AreNoInterstitialAdsBought())
        return;
    _rewards->granted[AbstractRewardId::NoAds].AddListener<&InterstitialsService::OnNoAdsGranted>(this);
    _ads->LoadInterstitial();
    TakeOffTimeAway();
    _events->AddListener<&InterstitialsService::OnGameAction>(this);
    _events->AddListener<&InterstitialsService::OnInputStateChanged>(this);
}

void InterstitialsService::OnInputStateChanged(const InputStateChangedEvent& event)
{
    if (event.inputType == InputType::Player && event.isEnabled && !AreNoInterstitialAdsBought())
        CheckThreshold();
}

void InterstitialsService::Dispose()
{
    if (!AreNoInterstitialAdsBought())
        StampTime();
}

void InterstitialsService::OnApplication(ApplicationNotice notice)
{
    if (AreNoInterstitialAdsBought())
        return;
    if (notice == ApplicationNotice::Pause)
        StampTime();
    else if (notice == ApplicationNotice::Resume)
        TakeOffTimeAway();
}

int InterstitialsService::GetInterstitialRetriggerValue() const
{
    return _adverts->interstitialRetriggerValue;
}

int InterstitialsService::GetInterstitialTriggerNeededValue() const
{
    return _config->advertSettings.adsInterstitialTriggerValue;
}

bool InterstitialsService::AreNoInterstitialAdsBought() const
{
    return _purchases->noInterstitialAdsBought;
}

void InterstitialsService::SetInterstitialRetriggerValue(int value)
{
    _adverts->interstitialRetriggerValue = std::min(value, GetInterstitialTriggerNeededValue());
    StampTime();
    CheckThreshold();
}

void InterstitialsService::StampTime()
{
    _adverts->lastInterstitialRetriggerValueUpdate = _calendar->GetCurrentDateTimeUtc();
}

void InterstitialsService::TakeOffTimeAway()
{
    constexpr double SecondsPerMinute = 60;
    AdsData& record = *_adverts;
    const int minutesForOne = _config->advertSettings.adsInterstitialOfflineMinutesToReduceValue;
    const double minutes =
        (_calendar->GetCurrentDateTimeUtc() - record.lastInterstitialRetriggerValueUpdate).GetSeconds() /
        SecondsPerMinute;
    if (minutesForOne > 0 && minutes > 0 && record.interstitialRetriggerValue > 0)
        record.interstitialRetriggerValue =
            static_cast<int>(std::max(record.interstitialRetriggerValue - std::floor(minutes / minutesForOne), 0.0));
    StampTime();
}

void InterstitialsService::OnGameAction(const GameActionTriggeredEvent& event)
{
    const auto& rows = _config->interstitialTriggers;
    const auto row = std::ranges::find(rows, event.gameActionId, &InterstitialTriggerRow::gameActionId);
    if (row == rows.end() || AreNoInterstitialAdsBought())
        return;
    int& value = _adverts->interstitialRetriggerValue;
    value = std::min(value + row->value, GetInterstitialTriggerNeededValue());
    _events->Raise(InterstitialGameActionRetriggerValueChangedEvent{value, row->value});
    StampTime();
    CheckThreshold();
}

void InterstitialsService::CheckThreshold()
{
    if (!_isWaiting && GetInterstitialTriggerNeededValue() > 0 &&
        GetInterstitialRetriggerValue() >= GetInterstitialTriggerNeededValue())
        ShowInTurn().IgnoreErrors();
}

// Not while he is hunted: the next deed asks again.
Promise<> InterstitialsService::ShowInTurn()
{
    _isWaiting = true;
    const Promise<> turn = _attention->GetTurn(Attention::Offer);
    co_await turn;
    _isWaiting = false;
    const float radius = _config->advertSettings.adsInterstitialTriggerNearEnemiesRadius;
    if (AreNoInterstitialAdsBought() ||
        _nearby->TryFindEntityTypesNear({EntityType::Predator, EntityType::Enemy}, radius))
        co_return;
    _ads->ShowInterstitialVideo(
        [this](bool wasSuccessful) {
            // One that failed may still be on the screen: the next deed asks again, not the next tap.
            _adverts->interstitialRetriggerValue = wasSuccessful ? 0 : GetInterstitialTriggerNeededValue() - 1;
            StampTime();
        },
        "Default");
}

void InterstitialsService::OnNoAdsGranted()
{
    _purchases->noInterstitialAdsBought = true;
    _adverts->interstitialRetriggerValue = 0;
    _events->RemoveListener<&InterstitialsService::OnGameAction>(this);
}
