// Something for a video, beside the game for a while: how much of what, and how long it still stays.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class AddressableImage;
class CanvasGroup;
class Config;
class ITimeProviderService;
class Localization;
class PopResourcesService;
class ProgressBar;
class UiText;

// Beside a Button and a CanvasGroup.
class PopResourcesDisplay : public Component
{
public:
    static void Describe(Fields<PopResourcesDisplay>& fields);

protected:
    void Awake() override;
    void Update() override;

private:
    void OnVisible(bool isVisible);
    void Pose(float shown);

    Needed<PopResourcesService> _offers;
    Needed<const Config> _config;
    Needed<const ITimeProviderService> _calendar;
    Needed<const Localization> _texts;
    Needed<Tweens> _tweens;

    Ref<AddressableImage> _picture;
    Ref<UiText> _amount, _timeText;
    Ref<ProgressBar> _timeBar;
    CanvasGroup* _look = nullptr;
    Tween _motion;
    float _shown = 0;       // 1 when it is all there
    int _secondsShown = -1; // a text is written only when it changes
};
