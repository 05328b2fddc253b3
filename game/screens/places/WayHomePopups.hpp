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

protected:
    void OnShow() override;
    void OnHide() override;

private:
    static constexpr float TimeToSeeWhatWentHome = 2;

    Needed<CommandController> _commands;
    Needed<ItemsService> _items;
    Ref<RewardList> _rewards;
};

// "The lantern went out."
class LevelTimerFinishedPopup : public Popup<LevelTimerFinishedPopupPayload>
{
protected:
    void OnHide() override;

private:
    Needed<CommandController> _commands;
    Needed<AdventureService> _adventure;
};
