// What the boss left, which is the player's already.
#pragma once

#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class CommandController;
class RewardList;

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
    Ref<RewardList> _rewards;
};
