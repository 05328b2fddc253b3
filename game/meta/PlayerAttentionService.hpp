// Gives the turns for the player's attention, one a frame.
#pragma once

#include "engine/base/Owner.hpp"
#include "game/contracts/IPlayerAttention.hpp"

#include <deque>

class InputService;
class PopupService;
class ScreenTransitionService;

class PlayerAttentionService : public IPlayerAttention, public Owner
{
public:
    void Construct(const InputService& input, const PopupService& popups, const ScreenTransitionService& transitions);
    void Tick();

    Promise<> GetTurn() override;

private:
    bool IsFree() const;

    const InputService* _input = nullptr;
    const PopupService* _popups = nullptr;
    const ScreenTransitionService* _transitions = nullptr;
    std::deque<Promise<>> _waiting;
};
