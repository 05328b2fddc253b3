#include "game/progression/buildings/WelcomeBackService.hpp"

#include "engine/base/Rounding.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/WelcomeBackSettings.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/contracts/Notifications.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/start/GameLoader.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/progression/buildings/CurrencyPassiveFarmingService.hpp"

void WelcomeBackService::Initialize()
{
    // Who was here a moment ago finds what was earned since then at the buildings.
    _loader->AddStartStep(
        [this, left = _record->lastSaveTimeUtc] { return IsJustOver(left) ? Promise<>::Resolved() : TryShow(); });
    _events->AddListener<&WelcomeBackService::OnScheduleNotifications>(this);
}

// A phone may keep the game for days without ending it.
void WelcomeBackService::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::Pause)
        _leftAt = _calendar->GetCurrentDateTimeUtc();
    if (notice == ApplicationNotice::Resume && !IsJustOver(_leftAt))
        ShowInTurn().IgnoreErrors();
}

Promise<> WelcomeBackService::ShowInTurn()
{
    const Promise<> turn = _attention->GetTurn(Attention::NewItem);
    co_await turn;
    TryShow().IgnoreErrors();
}

// A moment that has not come yet is left from a calendar that was ahead.
bool WelcomeBackService::IsJustOver(const DateTime& moment) const
{
    const Duration pause = _config->welcomeBackSettings.minTimeBetweenWelcomeBackPopupDisplays;
    const DateTime now = _calendar->GetCurrentDateTimeUtc();
    return moment <= now && now < moment.AddSeconds(static_cast<double>(pause.seconds));
}

Promise<> WelcomeBackService::TryShow()
{
    DateTime& last = _buildings->lastWelcomeBackPopupDisplayDateTime;
    const std::vector<CurrencyAmount> earned = _farms->CountTotals();
    if (!_config->welcomeBackSettings.isWelcomeBackPopupEnabled || IsJustOver(last) || earned.empty())
        co_return;
    last = _calendar->GetCurrentDateTimeUtc();
    _claimed.clear();
    const Hold pause = _farms->Pause("the welcome shows what they hold");
    const RequestPopupEvent request = OpenPopup(WelcomeBackPopupPayload{earned});
    _events->Ask(request);
    co_await request.hidden;
}

void WelcomeBackService::Claim()
{
    _claimed = _farms->CollectAll(RewardChangeReason::OfflineIncomePopup, 1);
    collected.Notify();
}

void WelcomeBackService::ClaimAndTell()
{
    _claimed = _farms->CollectAll(RewardChangeReason::OfflineIncomePopup, 1);
    Tell(_claimed);
}

void WelcomeBackService::Tell(const std::vector<CurrencyAmount>& paid)
{
    if (!paid.empty())
        _events->Ask(OpenPopup(ResourcesClaimPopupPayload{{paid, {}, {}}}));
    collected.Notify();
}

bool WelcomeBackService::IsVideoAvailable() const
{
    return _videos->IsAvailable();
}

bool WelcomeBackService::Multiply(float multiplier)
{
    const auto video = _videos->Show("WelcomeBackPopup", {});
    if (!video)
        return false;
    video->ended.Finally(*this, [this] { videoEnded.Notify(); });
    video->earned.Then(*this, [this, multiplier] { OnVideoPaid(multiplier); }).IgnoreErrors();
    return true;
}

// If he did not wait for it and took what was there, he is paid the rest.
void WelcomeBackService::OnVideoPaid(float multiplier)
{
    std::vector<CurrencyAmount> paid;
    for (const CurrencyAmount& money : std::exchange(_claimed, {}))
        paid.push_back({money.currency, ToInteger64(static_cast<float>(money.amount) * (multiplier - 1))});
    if (paid.empty())
        paid = _farms->CollectAll(RewardChangeReason::OfflineIncomePopup, multiplier);
    else
        for (const CurrencyAmount& money : paid)
            _currencies->Change(money, {RewardChangeReason::OfflineIncomePopup, "WelcomeBackPopup"});
    Tell(paid);
}

void WelcomeBackService::OnScheduleNotifications(const ScheduleNotificationsEvent&)
{
    if (const auto when = _farms->FindWhenAllAreFull())
        _events->Ask(ScheduleNotificationRequest{
            std::string(_texts->Get("NOTIFICATION_CURRENCY_PASSIVE_FARMING_FULL_TITLE")),
            std::string(_texts->Get("NOTIFICATION_CURRENCY_PASSIVE_FARMING_FULL_BODY")), *when});
}
