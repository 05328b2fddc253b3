// Asks the player, at a good moment and never twice at once, whether he likes the game. Who does is led to the store's
// page; who does not may write a letter. What he answered decides whether he is ever asked again.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/platform/phone/IReviewPrompt.hpp"
#include "game/contracts/RateMe.hpp"
#include "game/contracts/ids/PopupId.hpp"
#include "game/services/rules/Rule.hpp"

class FeedbackSender;
class IPlayerAttention;
class RateMeTracker;
enum class RateMeStage;
struct RateMeSettings;

class RateMe : public Owner
{
public:
    void Construct();
    void Initialize();

    // Whether it is time, and he has not said no.
    bool CanBeShown() const { return _rule->CanBeTriggered() && IsStillAllowed(); }
    // Settles after the last answer.
    Promise<> TryShowPopup();

    // Something that conditions count.
    void TriggerEvent(const std::string& name);
    // Not kept before the next event.
    void ResetEvent(const std::string& name) { _history->ResetMetaData(name); }
    // As on the first day.
    void ResetAllConditions();

private:
    // A phone that has not answered by then does not hold up the next question.
    static constexpr double SecondsForReview = 60;

    bool IsStillAllowed() const;
    void BuildRule();
    const Condition* GetCondition(int time) const;

    Promise<> Ask();
    Promise<> AskForLetter();
    Promise<> OpenReview();
    void OnReviewEnded(bool wasShown);
    Promise<RateMeReply> Show(PopupId popup, RateMeStage stage);

    const RateMeSettings* _settings = nullptr;
    EventDatabase* _history = nullptr;
    Needed<EventDatabases> _databases;
    Needed<SettingsAssets> _assets;
    Needed<RateMeTracker> _tracker;
    Needed<FeedbackSender> _feedback;
    Needed<IReviewPrompt> _review;
    Needed<MainThreadDispatcher> _dispatcher;
    Needed<IPlayerAttention> _attention;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;

    const SimpleCondition _always{true};
    CallAction _ask, _prepareNext;
    std::optional<Rule> _rule;
};
