// The two ends of a fight against the clock that a window tells. However it is closed, it sends the hero home: nothing
// else leads out of there.
#pragma once

#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class AdventureService;
class CommandController;
class ItemsService;
class RewardList;

// What the boss left, which is the player's already.
class BossDefeatedPopup : public Popup<BossDefeatedPopupPayload>
{
public:
    static void Describe(Fields<BossDefeatedPopup>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(CommandController& commands, ItemsService& items);

protected:
    void OnShow() override;
    void OnHide() override;

private:
    static constexpr float TimeToSeeWhatWentHome = 2;

    CommandController* _commands = nullptr;
    ItemsService* _items = nullptr;
    Ref<RewardList> _rewards;
};

// "The lantern went out."
class LevelTimerFinishedPopup : public Popup<LevelTimerFinishedPopupPayload>
{
public:
    static void Describe(Fields<LevelTimerFinishedPopup>&) {}
    static void Enter(ComponentTypes& types);
    void Construct(CommandController& commands, AdventureService& adventure);

protected:
    void OnHide() override;

private:
    CommandController* _commands = nullptr;
    AdventureService* _adventure = nullptr;
};
