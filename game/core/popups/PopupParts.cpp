#include "game/core/popups/PopupParts.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupPayload.hpp"
#include "game/core/popups/PopupService.hpp"

void PopupRoot::Construct()
{
    _popups->SetRoot(GetObject());
}

void OpenPopupButton::Describe(Fields<OpenPopupButton>& fields)
{
    fields.Add<&OpenPopupButton::_popup>("popup");
    fields.Add<&OpenPopupButton::_payload>("payload");
}

void OpenPopupButton::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&OpenPopupButton::Open>(this);
}

std::any OpenPopupButton::ReadPayload(Templates& templates, Problems& problems) const
{
    return ReadPopupPayload(templates, _popup, _payload.text, problems);
}

void OpenPopupButton::Open()
{
    Problems problems(GetObject().GetPath());
    const std::any payload = ReadPayload(*_templates, problems);
    problems.Log();
    _events->Ask(RequestPopupEvent(_popup, payload));
}

void PopupCloseButton::Awake()
{
    if (auto* const popup = GetObject().FindInParents<BasePopup>(Search::All))
        GetObject().Get<Button>().tapped.AddListener<&BasePopup::Close>(popup);
}

namespace
{
bool IsOver(const BasePopup& popup, const BasePopup& other)
{
    return !popup.IsHiding() && popup.GetObject().GetSiblingIndex() > other.GetObject().GetSiblingIndex();
}
} // namespace

void HiddenBelowPopups::Update()
{
    constexpr float FadeTime = 0.15f;
    const auto* const mine = GetObject().FindInParents<BasePopup>(Search::All);
    bool isCovered = false;
    GetWorld().ForEach<BasePopup>([&](const BasePopup& other) { isCovered |= mine && IsOver(other, *mine); });
    auto& group = GetObject().Get<CanvasGroup>();
    const float step = _clocks->GetDelta(Clock::Frame) / FadeTime;
    group.SetAlpha(std::clamp(group.GetAlpha() + (isCovered ? -step : step), 0.0f, 1.0f));
}

const BasePopup* PopupPurse::GetPopup() const
{
    return GetObject().FindInParents<BasePopup>(Search::All);
}

void PopupPurse::Update()
{
    const BasePopup* const mine = GetPopup();
    bool isCovered = false;
    GetWorld().ForEach<PopupPurse>([&](const PopupPurse& other) {
        const BasePopup* const popup = other.GetPopup();
        isCovered |= mine && popup && IsOver(*popup, *mine);
    });
    GetObject().Get<CanvasGroup>().SetAlpha(isCovered ? 0.0f : 1.0f);
}
