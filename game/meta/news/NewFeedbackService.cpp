#include "game/meta/news/NewFeedbackService.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Outcome.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Input.hpp"
#include "game/core/popups/PopupService.hpp"

namespace
{
constexpr double LongestFeedback = 10; // seconds; then the game goes on, whatever has become of it
}

bool NewFeedbackService::IsWaiting(Attention kind) const
{
    return std::ranges::find(_waiting, kind, &Entry::kind) != _waiting.end();
}

Promise<> NewFeedbackService::Show(Attention kind, NewFeedback what)
{
    const bool isFirst = !IsWaiting(kind);
    const auto rank = [](const Entry& entry) {
        return entry.what.isReward;
    };
    const Promise<> shown;
    _waiting.insert(std::ranges::upper_bound(_waiting, what.isReward, {}, rank), {kind, std::move(what), shown});
    if (isFirst)
        ShowAll(kind).IgnoreErrors();
    return shown;
}

NewFeedbackService::Entry NewFeedbackService::TakeNext(Attention kind)
{
    const auto next = std::ranges::find(_waiting, kind, &Entry::kind);
    Entry entry = std::move(*next);
    _waiting.erase(next);
    return entry;
}

// All that wait of one kind, without a moment of play in between. A popup that opened meanwhile comes before the rest.
Promise<> NewFeedbackService::ShowAll(Attention kind)
{
    while (IsWaiting(kind))
    {
        const Promise<> turn = _attention->GetTurn(kind);
        co_await turn;
        const Hold kept = _attention->Keep(kind);
        const Hold input = BlockInput(*_events, InputType::All, "something new is shown");
        const Hold time = _time->AddTimeScaleOverride("something new is shown", 0);
        while (IsWaiting(kind) && !_popups->IsPopupActive())
        {
            const Promise<> shown = ShowOne(TakeNext(kind));
            co_await shown;
        }
    }
}

Promise<> NewFeedbackService::ShowOne(Entry entry)
{
    const Promise<> gone;
    if (_events->Ask(ShowNewFeedbackRequest{entry.what, gone}))
    {
        const auto ended = OutcomeOf(*this, _calls->Within(Clock::Frame, LongestFeedback, gone));
        co_await ended;
    }
    entry.shown.Resolve();
}
