#include "tools/drive/ScreenFaults.hpp"

#include "engine/base/Scope.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ScrollView.hpp"
#include "game/core/popups/BasePopup.hpp"

#include <cmath>

namespace
{
constexpr float Slack = 3; // pixels that nobody sees

std::string Say(Vector2 size)
{
    return std::to_string(std::lround(size.x)) + " x " + std::to_string(std::lround(size.y));
}

struct Look
{
    Look(Scope& scope, World& world) : screen(scope.Get<UiScreen>())
    {
        screen.FillList();
        world.ForEach<BasePopup>([&](BasePopup& popup) {
            const GameObject& object = popup.GetObject();
            if (!popup.IsHiding() && (!top || object.GetSiblingIndex() > top->GetSiblingIndex()))
                top = &object;
        });
    }

    bool IsSeen(const GameObject& object) const
    {
        if (!object.IsActive() || (top && !object.IsWithin(*top)))
            return false;
        bool isOverScreen = false;
        for (const GameObject* above = &object; above; above = above->GetParent())
        {
            const auto* const group = above->Find<CanvasGroup>();
            const auto* const canvas = above->Find<Canvas>();
            if (group && group->GetAlpha() < 0.5f)
                return false;
            isOverScreen |= canvas && !canvas->IsInWorld();
        }
        return isOverScreen;
    }

    // What a list hides now is in reach all the same.
    static bool IsScrolledAway(const GameObject& object, const Rect& box)
    {
        const auto* const list = object.FindInParents<ScrollView>();
        const Rect view = list ? list->GetRectTransform().GetWorldBox() : box;
        return box.min.x < view.min.x - Slack || box.min.y < view.min.y - Slack || box.max.x > view.max.x + Slack ||
               box.max.y > view.max.y + Slack;
    }

    std::string Judge(const Button& button) const
    {
        const GameObject& object = button.GetObject();
        const Rect box = object.Get<RectTransform>().GetWorldBox(), safe = screen.GetSafeArea();
        if (IsScrolledAway(object, box) || box.GetWidth() >= safe.GetWidth()) // one is the whole screen
            return "";
        if (box.min.x < safe.min.x - Slack || box.min.y < safe.min.y - Slack || box.max.x > safe.max.x + Slack ||
            box.max.y > safe.max.y + Slack)
            return "is out of reach";
        const auto hits = screen.FindAt(box.GetCentre());
        if (hits.empty() || hits.front()->IsWithin(object) || object.IsWithin(*hits.front()))
            return "";
        return "is covered by " + hits.front()->GetPath();
    }

    // Most texts may shrink by a third.
    std::string Judge(UiText& text) const
    {
        if (text.GetText().empty() || text.GetColour().a == 0)
            return "";
        const GameObject& object = text.GetObject();
        const Rect box = object.Get<RectTransform>().GetWorldBox();
        const Vector2 room = text.GetSize();
        Vector2 taken(text.Measure(AxisX).preferred, text.Measure(AxisY).preferred);
        if (taken.y > text.GetFontSize() * 1.6f) // it is broken into lines
            taken.x = room.x;
        taken *= 0.68f;
        if (IsScrolledAway(object, box))
            return "";
        if (taken.x > room.x + Slack || taken.y > room.y * 1.3f + Slack)
            return "does not fit: " + Say(taken) + " in " + Say(room) + ", \"" + text.GetText() + "\"";
        return screen.GetBox().Contains(box.GetCentre()) ? "" : "is not on the screen: \"" + text.GetText() + "\"";
    }

    UiScreen& screen;
    const GameObject* top = nullptr;
};
} // namespace

std::vector<std::string> FindScreenFaults(Scope& scope, World& world)
{
    const Look look(scope, world);
    std::vector<std::string> faults;
    const auto judge = [&](auto& part) {
        const std::string fault = look.IsSeen(part.GetObject()) ? look.Judge(part) : "";
        if (!fault.empty())
            faults.push_back(part.GetObject().GetPath() + " " + fault);
    };
    world.ForEach<Button>(judge);
    world.ForEach<UiText>(judge);
    return faults;
}
