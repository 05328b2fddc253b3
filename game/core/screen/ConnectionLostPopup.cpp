#include "game/core/screen/ConnectionLostPopup.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Ease.hpp"
#include "engine/base/Log.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"

void InternetReachabilityService::ShowConnectionLostPopup(std::function<void()> popupHidden)
{
    if (_popup)
        _popup->Show(std::move(popupHidden));
    else
        Log::Error("The connection is lost, but there is no screen that could say so.");
}

void ConnectionLostPopup::Construct(InternetReachabilityService& service, Clocks& clocks)
{
    _clocks = &clocks;
    service.SetPopup(*this);
}

void ConnectionLostPopup::Describe(Fields<ConnectionLostPopup>& fields)
{
    fields.Add<&ConnectionLostPopup::_plate>("plate");
}

void ConnectionLostPopup::Show(std::function<void()> popupHidden)
{
    if (_isShown)
        return;
    _isShown = true;
    _popupHidden = std::move(popupHidden);
    GetObject().SetActive(true);
    _shown = Glide();
    _shown.To(1, 0.25f).IgnoreErrors();
    Update();
}

void ConnectionLostPopup::Hide()
{
    if (!_isShown)
        return;
    _isShown = false;
    GetObject().SetActive(false);
    if (const auto hidden = std::exchange(_popupHidden, nullptr))
        hidden(); // it may show this again
}

void ConnectionLostPopup::Update()
{
    _shown.Step(_clocks->GetDelta(Clock::Frame));
    GetObject().Get<CanvasGroup>().SetAlpha(_shown.Get());
    _plate->SetLocalScale({Apply(Ease::OutSine, _shown.Get()), Apply(Ease::OutQuart, _shown.Get())});
}

void ReconnectButton::OnPointerClick(const PointerEvent&)
{
    if (auto* const popup = GetObject().FindInParents<ConnectionLostPopup>())
        popup->Hide();
}
