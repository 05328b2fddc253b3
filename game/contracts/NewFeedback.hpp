// What is new comes up before the player by itself: its picture and name, while time stands still, and then it flies to
// its place on the display.
//
//     const NewFeedback sprint{"icon-sprint", "FEATURE_TITLE_SPRINT", HUDGroupId::Sprint};
//     const Promise<> shown = news.Show(Attention::NewFeature, sprint);
//     co_await shown;
#pragma once

#include "game/contracts/Hud.hpp"
#include "game/contracts/IPlayerAttention.hpp"

struct NewFeedback
{
    std::string picture;                // the address of a sprite
    std::string nameIdentifier;         // a key
    HUDGroupId place = HUDGroupId::HUD; // flies to the piece of the display that is in this group
    bool isReward = false;              // rewards come after items
    bool isFeature = false;             // to be read and understood, as rewards are; an item only flies past
    float size = 1;                     // of the picture, as a part of the usual
};

// It has flown to its place.
struct NewFeedbackFinishedEvent
{
    HUDGroupId place;
};

class INewFeedbackService
{
public:
    virtual ~INewFeedbackService() = default;
    // Each gets its turn. Resolves when it has gone, also if nobody could see it.
    virtual Promise<> Show(Attention kind, NewFeedback what) = 0;
};

// To who shows it: one at a time. He says when it has gone.
struct ShowNewFeedbackRequest
{
    const NewFeedback& what;
    Promise<> gone;
};
