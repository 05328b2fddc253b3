#include "game/hud/journey/NewFeedbackBanner.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/hud/HudElement.hpp"

namespace
{
constexpr float AppearTime = 0.3f, FlightTime = 0.4f;
constexpr float ReadTime = 1.2f, GlanceTime = 0.7f; // of what changes the game, and of a thing
constexpr float SmallestScale = 0.22f;              // as it arrives
} // namespace

void NewFeedbackBanner::Describe(Fields<NewFeedbackBanner>& fields)
{
    fields.Add<&NewFeedbackBanner::_visuals>("visuals");
    fields.Add<&NewFeedbackBanner::_flying>("flying");
    fields.Add<&NewFeedbackBanner::_rest>("rest");
    fields.Add<&NewFeedbackBanner::_picture>("picture");
    fields.Add<&NewFeedbackBanner::_name>("name");
}

void NewFeedbackBanner::Awake()
{
    _home = _flying->GetLocalPosition();
    _visuals->SetActive(false);
    _events->Take<&NewFeedbackBanner::Show>(this);
}

void NewFeedbackBanner::Show(const ShowNewFeedbackRequest& request)
{
    Finish();
    _gone = request.gone;
    _picture->Setup(request.what.picture);
    _name->SetKey(request.what.nameIdentifier);
    _visuals->SetActive(true);
    _flying->SetLocal(_home, 0, Vector2(0.3f));
    FadeTo(*_rest, 0)(1);
    _feedbacks->Play(*this, "ui-reward", {});
    const float pace = _cheats->shouldSpeedUpAnimations ? 0.1f : 1;
    _motion =
        _tweens
            ->Play(*this,
                   Sequence()
                       .Append(ScaleTo(*_flying, request.what.size), AppearTime * pace, Ease::OutBack)
                       .Join(FadeTo(*_rest, 1), AppearTime * pace)
                       .Pause((request.what.isFeature || request.what.isReward ? ReadTime : GlanceTime) * pace)
                       .Append(MoveToWorld(*_flying, FindPlace(request.what.place)), FlightTime * pace, Ease::InOutSine)
                       .Join(ScaleTo(*_flying, SmallestScale), FlightTime * pace, Ease::InQuad)
                       .Join(FadeTo(*_rest, 0), FlightTime * pace / 2))
            .On(Clock::Frame)
            .Then([this, place = request.what.place] {
                Finish();
                _events->Raise(NewFeedbackFinishedEvent{place});
            });
}

// Without such a piece it stays where it is.
Vector2 NewFeedbackBanner::FindPlace(HUDGroupId group) const
{
    for (const HudElement* const element : GetObject().GetScene().FindAll<HudElement>())
        if (element->IsIn(group))
            return element->GetHome();
    return _flying->GetPosition();
}

void NewFeedbackBanner::Finish()
{
    _motion.Stop();
    _visuals->SetActive(false);
    _gone.Resolve();
}
