#include "game/core/popups/PopupParts.hpp"

#include "engine/base/Fields.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/core/screen/TapButton.hpp"

void PopupRoot::Construct(PopupService& popups)
{
    popups.SetRoot(GetObject());
}

void OpenPopupButton::Describe(Fields<OpenPopupButton>& fields)
{
    fields.Add<&OpenPopupButton::_popup>("popup");
}

void OpenPopupButton::Awake()
{
    GetObject().Get<TapButton>().tapped.AddListener<&OpenPopupButton::Open>(this);
}

void OpenPopupButton::Open()
{
    _events->Raise(RequestPopupEvent(_popup, {}));
}

void PopupCloseButton::Awake()
{
    if (auto* const popup = GetObject().FindInParents<BasePopup>(Search::All))
        GetObject().Get<TapButton>().tapped.AddListener<&BasePopup::Hide>(popup);
}
