// Turns for whoever wants the player's attention: a new level, a banner, a dialog, an offer. A turn comes when he can
// act, nobody hunts him and no popup is open, to one after another, the most urgent first. Offers also wait until his
// cattle is home:
//
//     const Promise<> turn = _attention->GetTurn(Attention::Dialog, 1.5f);
//     co_await turn;
//     _events->Ask(OpenPopup(…));
//
// There is nothing to give back: the others wait while the popup is open or the input is blocked. Who does neither,
// such as the camera on its way, keeps the attention with a hold.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/base/Promise.hpp"

#include <string>

// In their order: a new level comes before what it opens; what he was given, before the places that change by it. They
// are shown, then talked about, and only then comes what is new on the display. What the game itself would like to know
// is last.
enum class Attention
{
    LevelUp,
    NewItem,
    Camera,
    Dialog,
    NewFeature,
    Offer,
    Rating
};

class IPlayerAttention
{
public:
    virtual ~IPlayerAttention() = default;
    // Resolves in a later frame, once he has been free for so many seconds (real time). Whoever is less urgent waits
    // for that as well.
    virtual Promise<> GetTurn(Attention kind, float secondsFree = 0) = 0;
    // Nobody gets a turn until it is let go.
    virtual Hold Keep(Attention kind) = 0;
    // Somebody holds it for another kind.
    virtual bool IsKeptFrom(Attention kind) const = 0;
};
