#include "game/services/rateme/RateMe.hpp"

#include "engine/base/Log.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Popups.hpp"
#include "game/services/rateme/FeedbackSender.hpp"
#include "game/services/rateme/RateMeSettings.hpp"
#include "game/services/rateme/RateMeTracker.hpp"

namespace
{
constexpr const char* GameInstalled = TimeSinceInstallCondition::GameInstalled;
constexpr const char* SystemPopupShown = "System Popup Shown";
constexpr const char* RemindMeLaterRequested = "Remind Me Later Requested";
constexpr const char* DontShowAgainRequested = "Dont Show Again Requested";
constexpr const char* FeedbackSent = "Feedback Sent";
} // namespace

void RateMe::Construct()
{
    _settings = &_assets->Get<RateMeSettings>();
    _history = &_databases->Get("RATE ME MODULE");
}

void RateMe::Initialize()
{
    if (_settings->resetOnNextExecution)
        _history->ResetAllMetaData();
    if (!_history->GetMetaData(GameInstalled).HasBeenRegistered())
        TriggerEvent(GameInstalled);
    _ask = {"Ask", [this] {
                return _settings->isInGamePopupEnabled ? Ask() : OpenReview();
            }};
    _prepareNext = {"Prepare the next time", [this] {
                        BuildRule();
                        return Promise<>::Resolved();
                    }};
    _rule.emplace(*_history);
    BuildRule();
}

// --- when

bool RateMe::IsStillAllowed() const
{
    if (!_settings->isInGamePopupEnabled)
        return true;
    const auto times = static_cast<int>(_settings->retriggeringConditions.size()) + 1;
    return _history->GetMetaData(RemindMeLaterRequested).registerCount < times &&
           !_history->GetMetaData(FeedbackSent).HasBeenRegistered() &&
           !_history->GetMetaData(DontShowAgainRequested).HasBeenRegistered() &&
           !_history->GetMetaData(SystemPopupShown).HasBeenRegistered();
}

// Who was asked more often than there are conditions, by an earlier version, keeps the last one.
const Condition* RateMe::GetCondition(int time) const
{
    const auto& later = _settings->retriggeringConditions;
    if (time == 0 || later.empty())
        return _settings->condition.get();
    return later[std::min(static_cast<std::size_t>(time), later.size()) - 1].get();
}

void RateMe::BuildRule()
{
    if (IsStillAllowed())
        _rule->Set(GetCondition(_history->GetMetaData(RemindMeLaterRequested).registerCount), {&_ask, &_prepareNext});
    else
        _rule->Set(&_always, {});
}

void RateMe::TriggerEvent(const std::string& name)
{
    _history->Register(name);
    _history->Save();
}

void RateMe::ResetAllConditions()
{
    _history->ResetAllMetaData();
    TriggerEvent(GameInstalled);
    BuildRule();
}

Promise<> RateMe::TryShowPopup()
{
    const Promise<bool> asked = _rule->TryTrigger();
    co_await asked;
}

// --- what is asked

Promise<RateMeReply> RateMe::Show(PopupId popup, RateMeStage stage)
{
    const RateMePopupPayload payload{popup};
    const RequestPopupEvent request = OpenPopup(payload);
    _tracker->OnPopupShown(stage);
    _events->Ask(request);
    co_await request.hidden;
    _tracker->OnPopupButtonPressed(stage, payload.reply->answer);
    co_return *payload.reply;
}

Promise<> RateMe::Ask()
{
    const Promise<> turn = _attention->GetTurn(Attention::Rating);
    co_await turn;
    const Promise<RateMeReply> replied = Show(PopupId::RateMe, RateMeStage::Request);
    const RateMeReply reply = co_await replied;
    Promise<> next = Promise<>::Resolved();
    if (reply.answer == RateMeAnswer::Rate)
        next = OpenReview();
    else if (reply.answer == RateMeAnswer::No)
        next = AskForLetter();
    else
        TriggerEvent(reply.answer == RateMeAnswer::Never ? DontShowAgainRequested : RemindMeLaterRequested);
    co_await next;
}

Promise<> RateMe::AskForLetter()
{
    const Promise<RateMeReply> replied = Show(PopupId::RateMeFeedback, RateMeStage::Feedback);
    const RateMeReply reply = co_await replied;
    if (reply.answer == RateMeAnswer::Rate)
    {
        const Promise<> reviewed = OpenReview();
        co_await reviewed;
    }
    else
        TriggerEvent(reply.answer == RateMeAnswer::Send ? FeedbackSent : RemindMeLaterRequested);
    if (!reply.letter.empty())
        _feedback->Send(_settings->feedbackAddress, reply);
}

// The dialog is the phone's, and says only whether it was shown. An answer that comes late still counts.
Promise<> RateMe::OpenReview()
{
    _tracker->ExpectPause(true);
    const Promise<> over;
    AskPhone<bool>(*_dispatcher, [this](PhoneAnswer<bool> answer) { _review->Show(std::move(answer)); })
        .Then(*this,
              [this, over](bool wasShown) {
                  OnReviewEnded(wasShown);
                  over.Resolve();
              })
        .IgnoreErrors();
    _calls->In(*this, Clock::Real, SecondsForReview, [over] {
        if (!over.IsSettled())
            Log::Warning("The store has not said whether its dialog to rate the game was shown.");
        over.Resolve();
    });
    return over;
}

void RateMe::OnReviewEnded(bool wasShown)
{
    if (!wasShown)
        return _tracker->ExpectPause(false);
    _tracker->OnPopupShown(RateMeStage::System);
    TriggerEvent(SystemPopupShown);
}
