#include "game/screens/ResourcesClaimPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/screens/TapToContinue.hpp"
#include "game/ui/RewardList.hpp"

namespace
{
constexpr int PrizesInFullSize = 5;
} // namespace

void ResourcesClaimPopup::Describe(Fields<ResourcesClaimPopup>& fields)
{
    fields.Add<&ResourcesClaimPopup::_rewards>("rewards");
    fields.Add<&ResourcesClaimPopup::_tapToContinue>("tapToContinue");
    fields.Add<&ResourcesClaimPopup::_background>("background");
}

void ResourcesClaimPopup::OnShow()
{
    _rewards->ShowOneByOne(GetPayload().goods, PrizesInFullSize);
    if (GetPayload().isBackgroundOpaque)
        _background->SetAlpha(1);

    ShowTapToContinue(*_tweens, *this, *_tapToContinue, _canClose);
}
