// Keeps what is new until the player has an eye for it, and has it shown, one after another.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/NewFeedback.hpp"

class DelayedCalls;
class ITimeScaleService;
class PopupService;

class NewFeedbackService : public INewFeedbackService, public Owner
{
public:
    Promise<> Show(Attention kind, NewFeedback what) override;

private:
    struct Entry
    {
        Attention kind;
        NewFeedback what;
        Promise<> shown;
    };

    bool IsWaiting(Attention kind) const;
    Entry TakeNext(Attention kind);
    Promise<> ShowAll(Attention kind);
    Promise<> ShowOne(Entry entry);

    Needed<IPlayerAttention> _attention;
    Needed<ITimeScaleService> _time;
    Needed<const PopupService> _popups;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;
    std::vector<Entry> _waiting;
};
