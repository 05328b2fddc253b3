#include "engine/sandbox/SandboxReviewPrompt.hpp"

#include "engine/platform/Device.hpp"
#include "engine/sandbox/PhoneScript.hpp"

void SandboxReviewPrompt::Construct(PhoneScript& script, IDevice& device, MainThreadDispatcher& dispatcher)
{
    _script = &script;
    _device = &device;
    _dispatcher = &dispatcher;
}

void SandboxReviewPrompt::Show(PhoneAnswer<bool> answer)
{
    _script->Answer(PhoneQuestion::Review, [this, answer = std::move(answer)](PhoneReply reply) {
        if (reply == PhoneReply::Yes) // browsers are opened from the main thread
            _dispatcher->Dispatch(
                [device = _device, page = _script->GetSettings().reviewPage] { (void)device->OpenLink(page); });
        answer(reply == PhoneReply::Yes);
    });
}
