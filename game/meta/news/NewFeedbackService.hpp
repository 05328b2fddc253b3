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
    void Construct(IPlayerAttention& attention, ITimeScaleService& time, const PopupService& popups,
                   DelayedCalls& calls, EventManager& events);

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

    IPlayerAttention* _attention = nullptr;
    ITimeScaleService* _time = nullptr;
    const PopupService* _popups = nullptr;
    DelayedCalls* _calls = nullptr;
    EventManager* _events = nullptr;
    std::vector<Entry> _waiting;
};
