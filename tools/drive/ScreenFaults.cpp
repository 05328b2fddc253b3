#include "tools/drive/ScreenFaults.hpp"

#include "engine/base/Scope.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/RectMask.hpp"
#include "engine/ui/Stack.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/core/popups/BasePopup.hpp"

#include <cmath>

namespace
{
constexpr float Slack = 3;            // pixels that nobody sees
constexpr float SmallestLetters = 16; // on a screen with 720 lines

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
        const auto* const list = object.FindInParents<RectMask>();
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

    // Where its letters stand, in pixels.
    static Rect GetLetters(const UiText& text)
    {
        const Rect box = text.GetShownBox();
        const GameObject& object = text.GetObject();
        return Rect{object.ToWorld(box.min), object.ToWorld(box.min)}.Joined(
            {object.ToWorld(box.max), object.ToWorld(box.max)});
    }

    // Drawn later: further down among the children of whatever holds both.
    static bool IsAbove(const GameObject& a, const GameObject& b)
    {
        const auto getPlace = [](const GameObject& object) {
            std::vector<std::size_t> place;
            for (const GameObject* each = &object; each; each = each->GetParent())
                place.insert(place.begin(), each->GetSiblingIndex());
            return place;
        };
        return getPlace(a) > getPlace(b);
    }

    std::string Judge(const UiText& text) const
    {
        if (text.GetText().empty() || text.GetColour().a == 0 || text.GetShownFontSize() == 0) // never drawn yet
            return "";
        const GameObject& object = text.GetObject();
        const Rect box = object.Get<RectTransform>().GetWorldBox();
        if (IsScrolledAway(object, box))
            return "";
        const Vector2 room = text.GetSize(), taken = text.GetShownBox().GetSize();
        if (taken.x > room.x + Slack || taken.y > room.y * 1.3f + Slack)
            return "does not fit: " + Say(taken) + " in " + Say(room) + ", \"" + text.GetText() + "\"";
        // Its parents may make it smaller.
        const float canvasScale = object.FindInParents<Canvas>()->GetScaleFactor();
        const float letters = text.GetShownFontSize() * box.GetSize().y / (room.y * canvasScale);
        if (letters < SmallestLetters)
            return "is hard to read at " + std::to_string(std::lround(letters)) + ": \"" + text.GetText() + "\"";
        return screen.GetBox().Contains(box.GetCentre()) ? "" : "is not on the screen: \"" + text.GetText() + "\"";
    }

    // Whoever adds one thing too many to a row finds it beside the window.
    std::string Judge(const Stack& row) const
    {
        if (row.GetObject().GetLocalScale().x < 1) // until all of it fitted
            return "";
        const Rect room = row.GetRectTransform().GetWorldBox();
        for (const GameObject* const child : row.GetObject().GetChildren())
            if (const auto* const part = child->Find<RectTransform>(); part && child->IsActive())
                if (const Rect box = part->GetWorldBox();
                    !IsScrolledAway(*child, box) && !room.Contains(box.GetCentre()))
                    return "has no room for " + child->GetName();
        return "";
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
    world.ForEach<Stack>(judge);

    std::vector<const UiText*> texts;
    world.ForEach<UiText>([&](const UiText& text) {
        if (!text.GetText().empty() && text.GetColour().a > 0 && look.IsSeen(text.GetObject()) &&
            !Look::IsScrolledAway(text.GetObject(), Look::GetLetters(text)))
            texts.push_back(&text);
    });
    const auto hide = [&](const UiText& text, const Rect& above, const GameObject& whose) {
        const Rect letters = Look::GetLetters(text);
        const Vector2 hidden = glm::min(letters.max, above.max) - glm::max(letters.min, above.min);
        if (hidden.x > Slack && hidden.y > letters.GetHeight() * 0.4f && Look::IsAbove(whose, text.GetObject()))
            faults.push_back(text.GetObject().GetPath() + " \"" + text.GetText() + "\" is hidden by " +
                             whose.GetPath());
    };
    for (const UiText* const text : texts)
        for (const UiText* const other : texts)
            if (other->GetText() != text->GetText()) // else it is the shadow
                hide(*text, Look::GetLetters(*other), other->GetObject());
    world.ForEach<UiImage>([&](const UiImage& image) {
        if (image.GetColour().a > 0.5f && look.IsSeen(image.GetObject()))
            for (const UiText* const text : texts)
                hide(*text, image.GetRectTransform().GetWorldBox(), image.GetObject());
    });
    return faults;
}
