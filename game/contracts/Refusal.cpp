/*
 * Asks for a toast unless textKey is null, which a std::string cannot be built from, and returns
 * the refusal either way.
 */
#include "game/contracts/Refusal.hpp"

#include "engine/base/EventManager.hpp"
#include "game/contracts/ScreenMessages.hpp"

Refusal Tell(EventManager& events, Refusal refusal)
{
    if (refusal.textKey)
        events.Ask(ShowToastMessageEvent{refusal.textKey});
    return refusal;
}
