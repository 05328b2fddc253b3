#include "game/core/popups/PopupParts.hpp"

#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupService.hpp"

void PopupRoot::Construct(PopupService& popups)
{
    popups.SetRoot(GetObject());
}

void PopupCloseButton::OnPointerClick(const PointerEvent&)
{
    if (auto* const popup = GetObject().FindInParents<BasePopup>())
        popup->Hide();
}
