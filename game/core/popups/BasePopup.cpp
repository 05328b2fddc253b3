#include "game/core/popups/BasePopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/popups/PopupService.hpp"

std::string GetPopupTemplate(PopupId id)
{
    return "popup-" + std::string(NameOf(id));
}

void BasePopup::Construct()
{
    _request = *_asked;
    CheckPayload();
}

void BasePopup::Describe(Fields<BasePopup>& fields)
{
    fields.Add<&BasePopup::_freezesTime>("freezesTime");
    fields.Add<&BasePopup::_blocksPlayerInput>("blocksPlayerInput");
    fields.Add<&BasePopup::_hidesHud>("hidesHud");
}

void BasePopup::Show()
{
    OnShow();
    if (_isHiding)
        return;
    const std::string why = "popup " + std::string(NameOf(GetPopupId()));
    if (_freezesTime)
        _holds.push_back(_timeScale->AddTimeScaleOverride(why, 0));
    if (_blocksPlayerInput)
        _holds.push_back(BlockInput(*_events, InputType::Player, why));
}

// It keeps what it works on, also when the popup has gone.
std::function<void()> BasePopup::TakeAdditions()
{
    return [additions = std::exchange(_additions, {})] {
        for (const auto& add : additions)
        {
            Breathe(10000); // making the popup has had this frame's share
            add();
        }
    };
}

void BasePopup::Appear()
{
    _isSeen = true;
    if (_isHiding)
        return;
    if (!_hidesHud.empty()) // the display goes as the popup comes, not while that is still being made ready
        _holds.push_back(HideHud(*_events, _hidesHud));
    if (auto* const motion = GetObject().Find<IPopupMotion>())
        motion->PlayShow();
    else if (auto* const look = GetObject().Find<CanvasGroup>())
        look->SetAlpha(1); // templates begin unseen
    _events->Raise(PopupShowEvent{GetPopupId(), _request->payload});
}

void BasePopup::Close()
{
    if (CanClose())
        Hide();
}

void BasePopup::Hide()
{
    if (_isHiding)
        return;
    _isHiding = true;
    if (!HoldsUntilGone())
        _holds.clear();
    try
    {
        OnHide();
        _events->Raise(PopupHideEvent{GetPopupId()});
    }
    catch (...) // it goes all the same: nobody could close it a second time
    {
        Log::Error("The popup {} goes, but not all that belongs to it was done: {}", NameOf(GetPopupId()),
                   ErrorText(std::current_exception()));
    }
    auto* const motion = GetObject().Find<IPopupMotion>();
    const Promise<> gone = motion ? motion->PlayHide() : Promise<>::Resolved();
    gone.IgnoreErrors().Finally(*this, [this] {
        _holds.clear();
        _service->Remove(*this);
    });
}

void BasePopup::OnDestroy()
{
    _service->Remove(*this);
}
