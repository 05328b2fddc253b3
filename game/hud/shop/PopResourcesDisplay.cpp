#include "game/hud/shop/PopResourcesDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/settings/HudSettings.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/playerdata/loot/PopResourcesService.hpp"

#include <cmath>

void PopResourcesDisplay::Describe(Fields<PopResourcesDisplay>& fields)
{
    fields.Add<&PopResourcesDisplay::_picture>("picture");
    fields.Add<&PopResourcesDisplay::_amount>("amount");
    fields.Add<&PopResourcesDisplay::_timeBar>("timeBar");
    fields.Add<&PopResourcesDisplay::_timeText>("timeText");
}

void PopResourcesDisplay::Awake()
{
    _look = &GetObject().Get<CanvasGroup>();
    Pose(0);
    GetObject().Get<Button>().tapped.Listen(*this, [this] { _offers->TryShowRewardedVideo(); });
    _offers->GetIsVisible().Bind<&PopResourcesDisplay::OnVisible>(this);
}

// What has gone takes no taps, even while it still shrinks.
void PopResourcesDisplay::OnVisible(bool isVisible)
{
    _look->SetInteractable(isVisible);
    _look->SetBlocksHits(isVisible);
    if (isVisible)
    {
        const PopResourcesInfo& offer = _offers->GetInfo();
        _amount->SetText(std::to_string(offer.amount));
        _picture->Setup(offer.row->itemId != ItemId::None ? std::string(NameOf(offer.row->itemId))
                                                          : std::string(NameOf(offer.row->currency)) + "_Stack");
        _secondsShown = -1;
    }
    _motion.Stop();
    _motion = _tweens
                  ->Play(*this, Between(_shown, isVisible ? 1.0f : 0.0f, [this](float shown) { Pose(shown); }), 0.3f,
                         isVisible ? Ease::OutBack : Ease::InQuad)
                  .On(Clock::Frame);
}

void PopResourcesDisplay::Pose(float shown)
{
    _shown = shown;
    _look->SetAlpha(std::clamp(shown, 0.0f, 1.0f));
    GetObject().SetLocalScale(Vector2(std::max(shown, 0.0f)));
}

void PopResourcesDisplay::Update()
{
    if (!_offers->GetIsVisible().GetValue())
        return;
    const double left =
        std::max((_offers->GetInfo().endDateTime - _calendar->GetCurrentDateTimeUtc()).GetSeconds(), 0.0);
    const float all = _config->hudSettings.popResourcesTimeToHide;
    _timeBar->SetPart(static_cast<float>(left) / std::max(all, 1.0f));
    if (const int seconds = static_cast<int>(std::ceil(left)); std::exchange(_secondsShown, seconds) != seconds)
        _timeText->SetText(FormatTime(*_texts, seconds, TimeFormat::Countdown));
}
