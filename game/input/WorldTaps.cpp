#include "game/input/WorldTaps.hpp"

#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/widgets/Joystick.hpp"
#include "game/input/InputService.hpp"

namespace
{
constexpr double LongestTap = 0.35;
constexpr float MostSlip = 14; // pixels

bool IsDrawnAt(const GameObject& thing, Vector2 position, int levelsBelow)
{
    if (!thing.IsActive())
        return false;
    for (const WorldGraphic* const part : thing.FindAll<WorldGraphic>())
        if ((part->GetLayer() == DrawLayer::Things || part->GetLayer() == DrawLayer::Signs) &&
            part->GetBounds().Contains(position))
            return true;
    return levelsBelow > 0 && std::ranges::any_of(thing.GetChildren(), [&](const GameObject* child) {
               return IsDrawnAt(*child, position, levelsBelow - 1);
           });
}
} // namespace

bool WorldTappedEvent::IsOn(const GameObject& thing) const
{
    constexpr int PartOfIt = 2; // what lies deeper only stands about it, as the fence of a house
    return IsDrawnAt(thing, position, PartOfIt) ||
           std::ranges::any_of(thing.FindAllInChildren<Graphic>(), [this](const Graphic* sign) {
               return sign->GetRectTransform().GetWorldBox().Contains(position);
           });
}

// Signs that stand in the world belong to what they stand over. The stick covers half the screen, but a short tap
// steers nobody.
bool WorldTaps::IsFree(Vector2 pixel) const
{
    const auto hits = _screen->FindAt(pixel);
    if (hits.empty() || hits.front()->FindInParents<Joystick>())
        return true;
    const Canvas* const canvas = hits.front()->FindInParents<Canvas>();
    return canvas && canvas->GetRoot().IsInWorld() && !hits.front()->FindInParents<IPointerClick>();
}

bool WorldTaps::IsTap(const Touch& touch) const
{
    return touch.id == _touch && touch.phase == TouchPhase::Ended && !touch.isCancelled &&
           _clocks->Get(Clock::Frame) - _landedAt < LongestTap && glm::distance(touch.start, touch.position) < MostSlip;
}

void WorldTaps::Tick()
{
    if (!_kinds->IsPlayerInputEnabled() || !_kinds->IsUiInputEnabled())
        _touch = 0;
    else
        for (const Touch& touch : _input->GetTouches())
            if (touch.phase == TouchPhase::Began && IsFree(touch.position))
            {
                _touch = touch.id;
                _landedAt = _clocks->Get(Clock::Frame);
            }
            else if (IsTap(touch))
                _events->Raise(WorldTappedEvent{_view->ToWorld(touch.position)});
}
