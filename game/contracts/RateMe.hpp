// The question whether the player likes the game, and the letter he can write if not.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/Fields.hpp"
#include "game/contracts/ids/PopupId.hpp"

#include <memory>

DEFINE_ENUM(RateMeAnswer, Rate, No, Later, Never, Send);

struct RateMeReply
{
    RateMeAnswer answer = RateMeAnswer::Later; // also of who closes it without one
    std::string letter;
};

// The reply is there once the popup has gone.
struct RateMePopupPayload
{
    PopupId popupId = PopupId::RateMe; // or PopupId::RateMeFeedback
    std::shared_ptr<RateMeReply> reply = std::make_shared<RateMeReply>();

    static void Describe(Fields<RateMePopupPayload>&) {}
};
