// Gives the turns for the player's attention, one a frame.
#pragma once

#include "engine/base/Owner.hpp"
#include "game/contracts/IPlayerAttention.hpp"

#include <vector>

class Clocks;
class FlyUIElementService;
class GameplayManagementService;
class InputService;
class PopupService;
class ScreenTransitionService;
class TrailhandNearEntitiesChecker;

class PlayerAttentionService : public IPlayerAttention, public Owner
{
public:
    void Tick();

    Promise<> GetTurn(Attention kind, float secondsFree) override;
    Hold Keep(Attention kind) override;
    bool IsKeptFrom(Attention kind) const override;

private:
    struct Turn
    {
        Attention kind;
        double seconds; // that he has to be free for
        double asked;   // when
        Promise<> come;
    };

    bool IsFree() const;
    bool IsHerding() const;
    bool IsGathering() const;
    bool IsDue(const Turn& turn, double now) const;

    Needed<const InputService> _input;
    Needed<const PopupService> _popups;
    Needed<const ScreenTransitionService> _transitions;
    Needed<const TrailhandNearEntitiesChecker> _nearby;
    Needed<const FlyUIElementService> _flights;
    Needed<const GameplayManagementService> _gameplay;
    Needed<const Clocks> _clocks;
    std::vector<Turn> _waiting;   // the next one first
    std::vector<Attention> _kept; // once for each hold
    double _freeSince = 0;
    double _workedAt = -1; // he gathered something then
};
