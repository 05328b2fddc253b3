// Whether something can be done now; if not, why, and what is lacking. `CanX` answers with it and tells nobody; `X`
// asks the same, and if it refuses, it has changed nothing and told the player why:
//
//     button.SetInteractable(upgrades.CanUpgrade(slot).IsOk());
//     upgrades.Upgrade(slot);                                        // at a tap, whether the button is grey or not
#pragma once

#include "game/contracts/Rewards.hpp"

class EventManager;

DEFINE_ENUM(RefusalReason, None, TooExpensive, NoVideo, NoStore, Paying, NotThere, Unsuitable, NotForSale, TopLevel,
            Busy, Locked, NoRoom, LastOfItsKind);

struct Refusal
{
    RefusalReason reason = RefusalReason::None;
    const char* textKey = nullptr; // what the player reads; null where he sees it himself
    RewardCollection missing{};    // of the price

    bool IsOk() const { return reason == RefusalReason::None; }
    bool Is(RefusalReason other) const { return reason == other; }
};

// Says the reason to the player, if it has words, and hands it on.
Refusal Tell(EventManager& events, Refusal refusal);
