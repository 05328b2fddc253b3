// Opens the page of the settings where players rate the game.
#pragma once

#include "engine/platform/phone/IReviewPrompt.hpp"

class Links;
class PhoneScript;

class SandboxReviewPrompt : public IReviewPrompt
{
public:
    void Construct(PhoneScript& script, Links& links, MainThreadDispatcher& dispatcher);
    void Show(PhoneAnswer<bool> answer) override;

private:
    PhoneScript* _script = nullptr;
    Links* _links = nullptr;
    MainThreadDispatcher* _dispatcher = nullptr;
};
