#include "game/core/popups/PopupParts.hpp"

#include "engine/base/Fields.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupService.hpp"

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
    GetObject().Get<Button>().tapped.AddListener<&OpenPopupButton::Open>(this);
}

void OpenPopupButton::Open()
{
    _events->Raise(RequestPopupEvent(_popup, {}));
}

void PopupCloseButton::Awake()
{
    if (auto* const popup = GetObject().FindInParents<BasePopup>(Search::All))
        GetObject().Get<Button>().tapped.AddListener<&BasePopup::Close>(popup);
}
