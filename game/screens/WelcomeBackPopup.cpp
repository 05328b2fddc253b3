#include "game/screens/WelcomeBackPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/WelcomeBackSettings.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/core/format/NumberFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/progression/buildings/WelcomeBackService.hpp"
#include "game/ui/RewardCell.hpp"
#include "game/ui/RewardList.hpp"

#include <set>

namespace
{
constexpr float FadeTime = 0.25f;
constexpr float MultiplierBarVideoDelay = 1; // so that he sees what he has got
constexpr float PatienceWithPay = 1.5f;      // after the video
} // namespace

// --- the board

void WelcomeBackMultiplierBarSettings::Segment::Describe(Fields<Segment>& fields)
{
    fields.Add<&Segment::background>("background");
    fields.Add<&Segment::text>("text");
    fields.Add<&Segment::textSize>("textSize", AtLeast(18));
}

void WelcomeBackMultiplierBarSettings::Describe(Fields<WelcomeBackMultiplierBarSettings>& fields)
{
    fields.Add<&WelcomeBackMultiplierBarSettings::segments>("segments");
}

std::vector<std::string> WelcomeBackMultiplierBarSettings::Validate() const
{
    return segments.empty() ? std::vector<std::string>{"\"segments\" is empty: the board has no colours"}
                            : std::vector<std::string>();
}

void WelcomeBackMultiplierBarSegment::Describe(Fields<WelcomeBackMultiplierBarSegment>& fields)
{
    fields.Add<&WelcomeBackMultiplierBarSegment::_background>("background");
    fields.Add<&WelcomeBackMultiplierBarSegment::_text>("text");
}

void WelcomeBackMultiplierBarSegment::Show(float multiplier, const WelcomeBackMultiplierBarSettings::Segment& look)
{
    _background->SetColour(look.background);
    _text->SetColour(look.text);
    _text->SetFontSize(look.textSize);
    _text->SetText("x" + FormatNumber(*_texts, multiplier));
}

void WelcomeBackMultiplierBar::Describe(Fields<WelcomeBackMultiplierBar>& fields)
{
    fields.Add<&WelcomeBackMultiplierBar::_segment>("segment");
    fields.Add<&WelcomeBackMultiplierBar::_bar>("bar");
    fields.Add<&WelcomeBackMultiplierBar::_chosen>("chosen");
    fields.Add<&WelcomeBackMultiplierBar::_arrow>("arrow");
}

void WelcomeBackMultiplierBar::Construct()
{
    _looks = &_settings->Get<WelcomeBackMultiplierBarSettings>();
}

void WelcomeBackMultiplierBar::Awake()
{
    const WelcomeBackSettings& settings = _config->welcomeBackSettings;
    const auto& percents = settings.multiplierMinigameSegmentPercents;
    const auto& values = settings.multiplierMinigameSegmentValues;
    float from = 0;
    for (std::size_t i = 0; i < std::min(percents.size(), values.size()); ++i)
    {
        const float to = from + static_cast<float>(percents[i]) / 100;
        _segments.push_back({from, to, values[i]});
        from = to;
    }
    for (const Segment& segment : _segments)
        AddSegment(segment, _bar->GetObject());
}

// The higher a number, the further down it finds its colours in the settings.
GameObject& WelcomeBackMultiplierBar::AddSegment(const Segment& segment, GameObject& parent) const
{
    std::set<float> smaller;
    for (const Segment& other : _segments)
        if (other.multiplier < segment.multiplier)
            smaller.insert(other.multiplier);
    auto& display = _templates->Create<WelcomeBackMultiplierBarSegment>(_segment, &parent);
    if (const auto& looks = _looks->segments; !looks.empty())
        display.Show(segment.multiplier, looks[std::min(smaller.size(), looks.size() - 1)]);
    auto& rect = display.GetObject().Get<RectTransform>();
    rect.SetAnchors({{segment.from, 0}, {segment.to, 1}});
    rect.SetOffsets(Vector2(0), Vector2(0));
    return display.GetObject();
}

float WelcomeBackMultiplierBar::GetArrowPlace() const
{
    const double rounds =
        _clocks->Get(Clock::Real) * static_cast<double>(_config->welcomeBackSettings.multiplierMinigameArrowSpeed);
    return 1 - std::abs(2 * static_cast<float>(rounds - std::floor(rounds)) - 1);
}

void WelcomeBackMultiplierBar::Update()
{
    if (!_multiplier)
        _arrow->SetAnchors({{GetArrowPlace(), 0.5f}, {GetArrowPlace(), 0.5f}});
}

float WelcomeBackMultiplierBar::StopAndGetMultiplier()
{
    if (_multiplier)
        return *_multiplier;
    const float place = _arrow->GetAnchors().min.x;
    const auto next = std::ranges::find_if(_segments, [&](const Segment& each) { return each.from > place; });
    _multiplier = next == _segments.begin() ? 1 : std::prev(next)->multiplier;
    _tweens->Play(*this, MoveBy(_arrow->GetObject(), {0, 15}), 0.2f, Ease::InOutSine)
        .On(Clock::Frame)
        .Repeat(4, Rounds::BackAndForth);
    if (next != _segments.begin())
        _tweens->Play(*this, PunchScale(AddSegment(*std::prev(next), *_chosen), Vector2(0.35f), 4), 0.7f, Ease::Linear)
            .On(Clock::Frame);
    return *_multiplier;
}

// --- the popup

void WelcomeBackPopup::Describe(Fields<WelcomeBackPopup>& fields)
{
    fields.Add<&WelcomeBackPopup::_rewards>("rewards");
    fields.Add<&WelcomeBackPopup::_bar>("bar");
    fields.Add<&WelcomeBackPopup::_loading>("loading");
    fields.Add<&WelcomeBackPopup::_choice>("choice");
    fields.Add<&WelcomeBackPopup::_claimButton>("claimButton");
    fields.Add<&WelcomeBackPopup::_multiplyButton>("multiplyButton");
    fields.Add<&WelcomeBackPopup::_cancelButton>("cancelButton");
    fields.Add<&WelcomeBackPopup::_multiplyText>("multiplyText");
    fields.Add<&WelcomeBackPopup::_hint>("hint");
}

void WelcomeBackPopup::OnShow()
{
    const WelcomeBackSettings& settings = _config->welcomeBackSettings;
    _rewards->Show({GetPayload().earned, {}, {}});
    for (GameObject* const cell : _rewards->GetObject().GetChildren())
        cell->Get<RewardCell>().CountUp(settings.welcomeBackPopupAnimationTime);

    const bool isGame = settings.isMultiplierMinigameEnabled;
    _bar->GetObject().SetActive(isGame);
    if (!isGame)
        _multiplier = settings.multiplyRewardsFactor;

    _claimButton->tapped.AddListener<&WelcomeBackPopup::Close>(this);
    _cancelButton->tapped.AddListener<&WelcomeBackPopup::Close>(this);
    _multiplyButton->pressed.AddListener<&WelcomeBackPopup::Multiply>(this);
    _welcome->collected.Listen(*this, [this] { Hide(); });
    _events->AddListener<&WelcomeBackPopup::OnVideoAvailable>(this);
    _welcome->videoEnded.AddListener<&WelcomeBackPopup::OnVideoEnded>(this);

    SetState(State::Default);
    _choice->SetAlpha(0);
    _choice->SetInteractable(false);
    _bar->GetObject().SetLocalScale({1, 0});
    After(settings.welcomeBackPopupAnimationTime, [this] {
        _choice->SetInteractable(true);
        _tweens->Play(*this, FadeTo(_choice->GetObject(), 1), FadeTime).On(Clock::Frame);
        _tweens->Play(*this, ScaleTo(_bar->GetObject(), 1), FadeTime, Ease::OutSine).On(Clock::Frame);
    });
}

void WelcomeBackPopup::Close()
{
    if (!_choice->IsInteractable() || IsHiding())
        return;
    if (_state == State::WaitingForRewardedVideoTimeout)
        _welcome->ClaimAndTell();
    else
        _welcome->Claim();
}

void WelcomeBackPopup::After(float seconds, std::function<void()> call)
{
    _waiting.Stop();
    _waiting = _tweens->Play(*this, Sequence().Pause(seconds).Call(std::move(call))).On(Clock::Frame);
}

void WelcomeBackPopup::SetState(State state)
{
    _state = state;
    const bool isTimeout = state == State::WaitingForRewardedVideoTimeout;
    const bool isWaiting = state == State::WaitingForRewardedVideo;
    _loading->SetActive(isWaiting);
    _multiplyButton->GetObject().SetActive(state == State::Default || state == State::ShowingRewardedVideo);
    _multiplyText->SetText(
        _multiplier ? _texts->Format("WELCOME_BACK_POPUP_MULTIPLY_BY_FACTOR", {FormatNumber(*_texts, *_multiplier)})
                    : std::string(_texts->Get("WELCOME_BACK_POPUP_MULTIPLY")));
    _claimButton->GetObject().SetActive(!isTimeout && (!isWaiting || _choice->IsInteractable()));
    _cancelButton->GetObject().SetActive(isTimeout);
    _hint->SetText(isTimeout      ? _texts->Get("WELCOME_BACK_POPUP_REWARDED_VIDEO_LOAD_TIMEOUT")
                   : !_multiplier ? _texts->Get("WELCOME_BACK_POPUP_MULTIPLY_DESCRIPTION")
                                  : "");
}

// Whatever the arrow has said stands, also for a second video.
void WelcomeBackPopup::Multiply()
{
    if (_state != State::Default || !_choice->IsInteractable() || IsHiding())
        return;
    if (_multiplier)
        return ShowVideo();
    _multiplier = _bar->StopAndGetMultiplier();
    _choice->SetInteractable(false);
    After(MultiplierBarVideoDelay, [this] { ShowVideo(); });
}

void WelcomeBackPopup::ShowVideo()
{
    const WelcomeBackSettings& settings = _config->welcomeBackSettings;
    if (_welcome->IsVideoAvailable() && _welcome->Multiply(*_multiplier))
    {
        _waiting.Stop();
        _choice->SetInteractable(false);
        return SetState(State::ShowingRewardedVideo);
    }
    if (_state != State::Default)
        return;
    SetState(State::WaitingForRewardedVideo);
    After(settings.multiplierMinigameRewardedVideoLoadTimeout, [this] {
        SetState(State::WaitingForRewardedVideoTimeout);
        _choice->SetInteractable(true);
        _cancelButton->GetObject().SetLocalScale(Vector2(0));
        _tweens->Play(*this, ScaleTo(_cancelButton->GetObject(), 1), FadeTime, Ease::OutBack).On(Clock::Frame);
    });
}

void WelcomeBackPopup::OnVideoAvailable(const RewardedVideoAvailableEvent&)
{
    const bool isWaiting = _state == State::WaitingForRewardedVideo || _state == State::WaitingForRewardedVideoTimeout;
    if (isWaiting && !IsHiding())
        ShowVideo();
}

// If it has not paid by then, he may try another one, or take what is there.
void WelcomeBackPopup::OnVideoEnded()
{
    After(PatienceWithPay, [this] {
        SetState(State::Default);
        _choice->SetInteractable(true);
    });
}
