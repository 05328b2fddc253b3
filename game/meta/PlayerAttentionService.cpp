#include "game/meta/PlayerAttentionService.hpp"

#include "game/core/popups/PopupService.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/input/InputService.hpp"

void PlayerAttentionService::Construct(const InputService& input, const PopupService& popups,
                                       const ScreenTransitionService& transitions)
{
    _input = &input;
    _popups = &popups;
    _transitions = &transitions;
}

Promise<> PlayerAttentionService::GetTurn()
{
    return _waiting.emplace_back();
}

bool PlayerAttentionService::IsFree() const
{
    return _input->IsPlayerInputEnabled() && !_popups->IsPopupActive() && !_transitions->IsInTransition();
}

void PlayerAttentionService::Tick()
{
    if (_waiting.empty() || !IsFree())
        return;
    const Promise<> turn = std::move(_waiting.front());
    _waiting.pop_front();
    turn.Resolve();
}
