#include "engine/sandbox/SandboxReviewPrompt.hpp"

#include "engine/platform/Links.hpp"
#include "engine/sandbox/PhoneScript.hpp"

void SandboxReviewPrompt::Construct(PhoneScript& script, Links& links, MainThreadDispatcher& dispatcher)
{
    _script = &script;
    _links = &links;
    _dispatcher = &dispatcher;
}

void SandboxReviewPrompt::Show(PhoneAnswer<bool> answer)
{
    _script->Answer(PhoneQuestion::Review, [this, answer = std::move(answer)](PhoneReply reply) {
        if (reply == PhoneReply::Yes) // browsers are opened from the main thread
            _dispatcher->Dispatch([links = _links, page = _script->GetSettings().reviewPage] { links->Open(page); });
        answer(reply == PhoneReply::Yes);
    });
}
