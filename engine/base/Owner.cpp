#include "engine/base/Owner.hpp"

void Owner::End()
{
    _hasEnded = true;
    const auto life = std::exchange(_life, nullptr);
    if (!life)
        return;
    // A frame that is destroyed may release tokens whose notices destroy further frames of this owner.
    while (!life->waiting.empty())
    {
        const auto frame = life->waiting.back();
        life->waiting.pop_back();
        frame.destroy();
    }
}
