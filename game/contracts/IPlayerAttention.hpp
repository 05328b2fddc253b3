// Turns for whoever wants the player's attention: a new level, a banner, a dialog, a look at a gate that opened. A turn
// comes when he can act and no popup is open, to one after another:
//
//     const Promise<> turn = _attention->GetTurn();
//     co_await turn;
//     _events->Raise(RequestPopupEvent(…));
//
// There is nothing to give back: the others wait while the popup is open, the camera travels or the input is blocked.
#pragma once

#include "engine/base/Promise.hpp"

class IPlayerAttention
{
public:
    virtual ~IPlayerAttention() = default;
    // Resolves in a later frame.
    virtual Promise<> GetTurn() = 0;
};
