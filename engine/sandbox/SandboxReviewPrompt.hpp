// Opens the page of the settings where players rate the game.
#pragma once

#include "engine/platform/phone/IReviewPrompt.hpp"

class IDevice;
class PhoneScript;

class SandboxReviewPrompt : public IReviewPrompt
{
public:
    void Construct(PhoneScript& script, IDevice& device, MainThreadDispatcher& dispatcher);
    void Show(PhoneAnswer<bool> answer) override;

private:
    PhoneScript* _script = nullptr;
    IDevice* _device = nullptr;
    MainThreadDispatcher* _dispatcher = nullptr;
};
