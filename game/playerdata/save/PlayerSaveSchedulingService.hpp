// Decides when the record is saved: now and then, by two clocks of its own for the device and the server; at once after
// a purchase and, on the device, after a new level; and on the device whenever the player turns away, since he may not
// come back.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Scope.hpp"

class Config;
class EventManager;
class IPlayerDataService;
struct ProgressionLevelUpEvent;
struct PurchaseCompletedEvent;

class PlayerSaveSchedulingService : public Owner
{
public:
    // Whatever the balance says: writing takes its time.
    static constexpr float ShortestInterval = 5;

    void Construct();
    void Initialize();
    void OnApplication(ApplicationNotice notice);

    void SaveLocal();
    void SaveRemote();

private:
    void OnPurchase(const PurchaseCompletedEvent& event);
    void OnLevelUp(const ProgressionLevelUpEvent& event);

    Needed<EventManager> _events;
    Needed<IPlayerDataService> _record;
    Needed<const Config> _config;
    Needed<DelayedCalls> _calls;
    DelayedCall _nextLocal;
    DelayedCall _nextRemote;
};
