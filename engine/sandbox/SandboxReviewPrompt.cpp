#include "engine/sandbox/SandboxReviewPrompt.hpp"

#include "engine/platform/Links.hpp"
#include "engine/sandbox/PhoneScript.hpp"

void SandboxReviewPrompt::Show(PhoneAnswer<bool> answer)
{
    _script->Answer(PhoneQuestion::Review, [this, answer = std::move(answer)](PhoneReply reply) {
        if (reply == PhoneReply::Yes) // browsers are opened from the main thread
            _dispatcher->Dispatch([links = _links, page = _script->GetSettings().reviewPage] { links->Open(page); });
        answer(reply == PhoneReply::Yes);
    });
}
