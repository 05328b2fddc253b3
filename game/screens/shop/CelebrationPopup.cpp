#include "game/screens/shop/CelebrationPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/screens/TapToContinue.hpp"

void CelebrationPopup::Describe(Fields<CelebrationPopup>& fields)
{
    fields.Add<&CelebrationPopup::_tapToContinue>("tapToContinue");
    fields.Add<&CelebrationPopup::_shots>("shots");
}

void CelebrationPopup::OnShow()
{
    _feedbacks->Play(*this, _shots);
    ShowTapToContinue(*_tweens, *this, *_tapToContinue, _canClose);
}

void CelebrationPopup::OnHide()
{
    if (const auto& hideStarted = GetPayload().popupHideStarted)
        hideStarted();
}
