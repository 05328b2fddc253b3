// Coming home: what the buildings earned meanwhile is counted up. It can be taken as it is, or an arrow is stopped on a
// board of numbers, and a video pays it so many times over.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Home.hpp"
#include "game/core/popups/BasePopup.hpp"

class Button;
class CanvasGroup;
class Config;
class Localization;
class RectTransform;
class RewardList;
class UiImage;
class UiText;
class WelcomeBackService;
struct RewardedVideoAvailableEvent;

// The colours of the board: content/settings/welcome-back.json, for the smallest number first.
struct WelcomeBackMultiplierBarSettings : SettingsAsset
{
    static constexpr SettingsFile File = "welcome-back";

    struct Segment
    {
        Colour background, text;
        float textSize = 32;
        static void Describe(Fields<Segment>& fields);
    };
    std::vector<Segment> segments;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<WelcomeBackMultiplierBarSettings>& fields);
};

class WelcomeBackMultiplierBarSegment : public Component
{
public:
    static void Describe(Fields<WelcomeBackMultiplierBarSegment>& fields);

    void Show(float multiplier, const WelcomeBackMultiplierBarSettings::Segment& look);

private:
    Needed<const Localization> _texts;
    Ref<UiImage> _background;
    Ref<UiText> _text;
};

class WelcomeBackMultiplierBar : public Component
{
public:
    static void Describe(Fields<WelcomeBackMultiplierBar>& fields);
    void Construct() override;

    // The arrow stays where it is, and the number below it hops. Asked again, it says the same.
    float StopAndGetMultiplier();

protected:
    void Awake() override;
    void Update() override;

private:
    struct Segment
    {
        float from, to; // parts of the bar
        float multiplier;
    };
    GameObject& AddSegment(const Segment& segment, GameObject& parent) const;
    // From 0 to 1, there and back.
    float GetArrowPlace() const;

    Needed<SettingsAssets> _settings;
    Needed<const Config> _config;
    const WelcomeBackMultiplierBarSettings* _looks = nullptr;
    Needed<Templates> _templates;
    Needed<Tweens> _tweens;
    Needed<const Clocks> _clocks;

    TemplateName _segment{"board-segment"};
    Ref<RectTransform> _bar, _arrow;
    Ref<GameObject> _chosen; // as large as the bar, and nothing is cut off there
    std::vector<Segment> _segments;
    std::optional<float> _multiplier;
};

class WelcomeBackPopup : public Popup<WelcomeBackPopupPayload>
{
public:
    static void Describe(Fields<WelcomeBackPopup>& fields);

    // Takes what is there, as the button does.
    void Close() override;

protected:
    void OnShow() override;

private:
    enum class State
    {
        Default,
        WaitingForRewardedVideo,
        WaitingForRewardedVideoTimeout, // he may take what is there
        ShowingRewardedVideo
    };

    void Multiply();
    void ShowVideo();
    void OnVideoAvailable(const RewardedVideoAvailableEvent&);
    void OnVideoEnded();
    void SetState(State state);
    // By the clock of frames: the game stands still.
    void After(float seconds, std::function<void()> call);

    Needed<WelcomeBackService> _welcome;
    Needed<EventManager> _events;
    Needed<const Config> _config;
    Needed<Tweens> _tweens;
    Needed<const Localization> _texts;

    Ref<RewardList> _rewards;
    Ref<WelcomeBackMultiplierBar> _bar;
    Ref<GameObject> _loading; // in place of the button for the video
    Ref<CanvasGroup> _choice; // whatever comes after the counting
    Ref<Button> _claimButton, _multiplyButton;
    Ref<Button> _cancelButton; // takes it as it is, since no video came
    Ref<UiText> _multiplyText, _hint;

    State _state = State::Default;
    std::optional<float> _multiplier; // once it is settled
    Tween _waiting;
};
