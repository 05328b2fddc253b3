#include "engine/sandbox/PhoneStage.hpp"

#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/video/VideoPlayer.hpp"

#include <cmath>

void AddPhoneTypes(ComponentTypes& types, ClassRegistry& classes)
{
    AddPhoneSettings(classes);
    types.List<PhoneCover>();
    types.List<PhoneSheet>();
    types.List<PhoneAdvertFrame>();
    types.List<PhoneAdvertChoice>();
    types.List<PhoneStage>();
}

void PhoneCover::Describe(Fields<PhoneCover>& fields)
{
    fields.Add<&PhoneCover::_back>("back").Optional();
}

void PhoneCover::Update()
{
    if (_back && _back->GetObject().IsActive() && _input->WasPressed(Key::Back) &&
        _pointer->FindCover() == &GetObject())
        _back->tapped.Notify();
}

// --- sheets

void PhoneSheet::Describe(Fields<PhoneSheet>& fields)
{
    fields.Add<&PhoneSheet::_name>("name").Optional();
    fields.Add<&PhoneSheet::_price>("price").Optional();
    fields.Add<&PhoneSheet::_answers>("answers");
}

void PhoneSheet::Setup(const PhoneSubject& subject, PhoneAnswer<PhoneReply> answer)
{
    if (_name)
        _name->SetText(subject.name);
    if (_price)
        _price->SetText(subject.price);
    for (const auto& [reply, button] : _answers)
        button->tapped.Listen(*this, [this, reply = reply, answer] {
            GetObject().Destroy();
            answer(reply);
        });
}

void PhoneAdvertChoice::Describe(Fields<PhoneAdvertChoice>& fields)
{
    fields.Add<&PhoneAdvertChoice::_endings>("endings");
}

void PhoneAdvertChoice::Setup(PhoneAnswer<AdvertEnding> answer)
{
    for (const auto& [ending, button] : _endings)
        button->tapped.Listen(*this, [this, ending = ending, answer] {
            GetObject().Destroy();
            answer(ending);
        });
}

// --- adverts

void PhoneAdvertFrame::Describe(Fields<PhoneAdvertFrame>& fields)
{
    fields.Add<&PhoneAdvertFrame::_player>("player");
    fields.Add<&PhoneAdvertFrame::_clock>("clock");
    fields.Add<&PhoneAdvertFrame::_personal>("personal");
    fields.Add<&PhoneAdvertFrame::_close>("close");
}

void PhoneAdvertFrame::Setup(const PhoneAdvert& advert, PhoneAnswer<bool> ended)
{
    _advert = advert;
    _ended = std::move(ended);
    _beginning = _clocks->Get(Clock::Real);
    _personal->SetActive(advert.isPersonalised);
    _close->tapped.AddListener<&PhoneAdvertFrame::Close>(this);
    _player->Play(advert.film).Catch(*this, [this](const std::exception_ptr&) { End(true); });
    Update();
}

// An advert between trips may be left after a moment.
float PhoneAdvertFrame::GetSecondsLeft() const
{
    constexpr float SecondsToStay = 5;
    const auto seconds = static_cast<float>(_clocks->Get(Clock::Real) - _beginning);
    return (_advert.isRewarded ? std::max(_player->GetSeconds(), 1.0f) : SecondsToStay) - seconds;
}

void PhoneAdvertFrame::Update()
{
    constexpr double SecondsToBreak = 3;
    const float left = GetSecondsLeft();
    _clock->GetObject().SetActive(left > 0);
    _close->GetObject().SetActive(left <= 0);
    _clock->SetText(std::to_string(static_cast<int>(std::ceil(left))));
    if (_advert.breaksOff && _clocks->Get(Clock::Real) > _beginning + SecondsToBreak)
        End(true);
}

void PhoneAdvertFrame::End(bool isBrokenOff)
{
    const auto ended = std::exchange(_ended, nullptr);
    if (!ended)
        return;
    GetObject().Destroy();
    ended(isBrokenOff);
}

// --- stage

void PhoneStage::Describe(Fields<PhoneStage>& fields)
{
    fields.Add<&PhoneStage::_sheets>("sheets");
    fields.Add<&PhoneStage::_otherSheet>("otherSheet");
    fields.Add<&PhoneStage::_advert>("advert");
    fields.Add<&PhoneStage::_advertEndings>("advertEndings");
    fields.Add<&PhoneStage::_banner>("banner");
}

void PhoneStage::Construct()
{
    _script->SetSheets(this);
}

void PhoneStage::Show(PhoneQuestion question, const PhoneSubject& subject, PhoneAnswer<PhoneReply> answer)
{
    const PhoneSubject named{subject.name.empty() ? std::string(NameOf(question)) : subject.name, subject.price};
    _templates->Create<PhoneSheet>(_sheets.Get(question, _otherSheet), &GetObject()).Setup(named, std::move(answer));
}

void PhoneStage::ShowAdvert(const PhoneAdvert& advert, PhoneAnswer<bool> ended)
{
    _templates->Create<PhoneAdvertFrame>(_advert, &GetObject()).Setup(advert, std::move(ended));
}

void PhoneStage::ChooseAdvertEnding(PhoneAnswer<AdvertEnding> answer)
{
    _templates->Create<PhoneAdvertChoice>(_advertEndings, &GetObject()).Setup(std::move(answer));
}

void PhoneStage::ShowBanner(bool isOnTop, std::function<void()> clicked)
{
    HideBanner();
    GameObject& banner = _templates->Create(_banner, &GetObject());
    banner.SetSiblingIndex(0); // sheets and adverts lie over it
    const Vector2 edge(0.5f, isOnTop ? 1.0f : 0.0f);
    auto& place = banner.Get<RectTransform>();
    place.SetAnchors({edge, edge});
    place.SetPivot(edge);
    place.SetAnchoredPosition(Vector2(0));
    banner.Get<Button>().tapped.Listen(*this, [clicked = std::move(clicked)] { clicked(); });
    _shownBanner = &banner;
}

void PhoneStage::HideBanner()
{
    if (_shownBanner)
        _shownBanner->Destroy();
}
