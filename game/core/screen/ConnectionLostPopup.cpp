#include "game/core/screen/ConnectionLostPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/core/localization/Localization.hpp"

namespace
{
constexpr double RetryPause = 5;
// Mostly the wire is still down after a try: then it was there all the time.
constexpr double TryTime = 1;
} // namespace

void InternetReachabilityService::ShowConnectionLostPopup(std::function<void()> popupHidden, StartTrouble trouble,
                                                          const std::string& detail)
{
    if (trouble == StartTrouble::ConnectionLost && !_data->HasRoom())
        trouble = StartTrouble::DiskFull;
    if (_popup)
        _popup->Show(std::move(popupHidden), trouble, detail);
    else
        Log::Error("The game cannot begin ({}), and there is no screen that could say so.", NameOf(trouble));
}

void ConnectionLostPopup::Construct()
{
    _service->SetPopup(*this);
}

void ConnectionLostPopup::Words::Describe(Fields<Words>& fields)
{
    fields.Add<&Words::title>("title");
    fields.Add<&Words::description>("description");
    fields.Add<&Words::button>("button");
}

void ConnectionLostPopup::Describe(Fields<ConnectionLostPopup>& fields)
{
    fields.Add<&ConnectionLostPopup::_words>("words");
    fields.Add<&ConnectionLostPopup::_title>("title");
    fields.Add<&ConnectionLostPopup::_description>("description");
    fields.Add<&ConnectionLostPopup::_button>("button");
    fields.Add<&ConnectionLostPopup::_plate>("plate");
    fields.Add<&ConnectionLostPopup::_reconnect>("reconnect");
}

void ConnectionLostPopup::Awake()
{
    _reconnect->tapped.AddListener<&ConnectionLostPopup::Hide>(this);
}

void ConnectionLostPopup::Show(std::function<void()> popupHidden, StartTrouble trouble, const std::string& detail)
{
    if (_isShown)
        return;
    _isShown = true;
    _popupHidden = std::move(popupHidden);
    const Words words = _words.Get(trouble);
    _title->SetText(_texts->Get(words.title.key));
    _description->SetText(_texts->Format(words.description.key, {detail}));
    _button->SetText(_texts->Get(words.button.key));
    if (trouble == StartTrouble::ConnectionLost || trouble == StartTrouble::DiskFull)
        _calls->Replace(_next, *this, Clock::Frame, RetryPause, [this] { TryAgain(); });
    if (GetObject().IsActive())
        return;
    GetObject().SetActive(true);
    GetObject().Get<CanvasGroup>().SetAlpha(0);
    const auto grow = [this](Axis axis) {
        return [this, axis](float part) {
            Vector2 scale = _plate->GetLocalScale();
            scale[axis] = part;
            _plate->SetLocalScale(scale);
        };
    };
    _tweens
        ->Play(*this, Sequence()
                          .Append(FadeTo(GetObject(), 1), 0.25f, Ease::Linear)
                          .Join(grow(AxisX), 0.25f, Ease::OutSine)
                          .Join(grow(AxisY), 0.25f, Ease::OutQuart))
        .On(Clock::Frame);
}

void ConnectionLostPopup::Hide()
{
    if (!_isShown)
        return;
    _next.Cancel();
    GetObject().SetActive(false);
    TellCaller();
}

void ConnectionLostPopup::TryAgain()
{
    _calls->Replace(_next, *this, Clock::Frame, TryTime, [this] { GetObject().SetActive(false); });
    TellCaller();
}

void ConnectionLostPopup::TellCaller()
{
    _isShown = false;
    if (const auto hidden = std::exchange(_popupHidden, nullptr))
        hidden(); // it may show this again
}
