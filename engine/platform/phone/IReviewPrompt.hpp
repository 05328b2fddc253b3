// The store's own dialog to rate the game. Whether the player did is never told.
#pragma once

#include "engine/platform/phone/PhoneAnswer.hpp"

class IReviewPrompt
{
public:
    virtual ~IReviewPrompt() = default;
    // The answer is whether the dialog was shown; stores decline to show it too often.
    virtual void Show(PhoneAnswer<bool> answer) = 0;
};
