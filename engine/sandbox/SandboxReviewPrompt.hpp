// Opens the page of the settings where players rate the game.
#pragma once

#include "engine/platform/phone/IReviewPrompt.hpp"

class Links;
class PhoneScript;

class SandboxReviewPrompt : public IReviewPrompt
{
public:
    void Show(PhoneAnswer<bool> answer) override;

private:
    Needed<PhoneScript> _script;
    Needed<Links> _links;
    Needed<MainThreadDispatcher> _dispatcher;
};
