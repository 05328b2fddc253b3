#include "engine/motion/Motions.hpp"

#include "engine/motion/AnimatedLook.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"

namespace
{
// Reads where it starts when it is first shown, then sets `apply(start, part)`.
template <class Target, class Get, class Set, class Apply>
Motion From(Target& target, Get get, Set set, Apply apply)
{
    using Value = std::remove_cvref_t<std::invoke_result_t<Get, Target&>>;
    return [ref = Ref<Target>(&target), start = std::optional<Value>(), get, set, apply](float part) mutable {
        Target* const still = ref.Get();
        if (!still)
            return;
        if (!start)
            start = std::invoke(get, *still);
        std::invoke(set, *still, apply(*start, part));
    };
}

template <class Target, class Get, class Set, class Value>
Motion To(Target& target, Get get, Set set, Value end)
{
    return From(target, get, set, [end](const Value& start, float part) { return Mix(start, end, part); });
}

template <class Target, class Get, class Set, class Value>
Motion By(Target& target, Get get, Set set, Value way)
{
    return From(target, get, set, [way](const Value& start, float part) { return start + way * part; });
}

template <class Target, class Get, class Set, class Value>
Motion PunchBy(Target& target, Get get, Set set, Value by, int vibrato, float elasticity)
{
    return From(target, get, set,
                [=](const Value& start, float part) { return start + by * Punch(part, vibrato, elasticity); });
}

// `get` and `set` of an object's look, which is found once.
template <class Value, class Get, class Set>
Motion LookTo(GameObject& object, Get get, Set set, Value end)
{
    return [look = AnimatedLook(object), start = std::optional<Value>(), get, set, end](float part) mutable {
        if (!start)
            start = (look.*get)();
        (look.*set)(Mix(*start, end, part));
    };
}

constexpr auto Position = &GameObject::GetLocalPosition;
constexpr auto SetPosition = &GameObject::SetLocalPosition;
constexpr auto Rotation = &GameObject::GetLocalRotation;
constexpr auto SetRotation = &GameObject::SetLocalRotation;
} // namespace

Motion MoveTo(GameObject& object, Vector2 position)
{
    return To(object, Position, SetPosition, position);
}
Motion MoveBy(GameObject& object, Vector2 way)
{
    return By(object, Position, SetPosition, way);
}
Motion MoveToWorld(GameObject& object, Vector2 position)
{
    return To(object, &GameObject::GetPosition, &GameObject::SetPosition, position);
}
Motion TurnBy(GameObject& object, float degrees)
{
    return By(object, Rotation, SetRotation, degrees);
}
Motion ScaleTo(GameObject& object, Vector2 scale)
{
    return To(object, &GameObject::GetLocalScale, &GameObject::SetLocalScale, scale);
}

Motion FadeTo(GameObject& object, float alpha)
{
    return LookTo(object, &AnimatedLook::GetAlpha, &AnimatedLook::SetAlpha, alpha);
}
Motion ColourTo(GameObject& object, const Colour& colour)
{
    return LookTo(object, &AnimatedLook::GetColour, &AnimatedLook::SetColour, colour);
}

Motion AnchorsTo(RectTransform& rect, const Anchors& anchors)
{
    return From(rect, &RectTransform::GetAnchors, &RectTransform::SetAnchors,
                [anchors](const Anchors& start, float part) {
                    return Anchors{Mix(start.min, anchors.min, part), Mix(start.max, anchors.max, part)};
                });
}
Motion FillTo(UiImage& image, float amount)
{
    return To(image, &UiImage::GetFillAmount, &UiImage::SetFillAmount, amount);
}
Motion TypeOut(UiText& text)
{
    return [ref = Ref<UiText>(&text)](float part) {
        if (UiText* const still = ref.Get())
            still->SetVisibleCharacters(static_cast<std::size_t>(
                std::lround(std::clamp(part, 0.0f, 1.0f) * static_cast<float>(still->CountCharacters()))));
    };
}

Motion PunchScale(GameObject& object, Vector2 by, int vibrato, float elasticity)
{
    return PunchBy(object, &GameObject::GetLocalScale, &GameObject::SetLocalScale, by, vibrato, elasticity);
}
Motion PunchTurn(GameObject& object, float degrees, int vibrato, float elasticity)
{
    return PunchBy(object, Rotation, SetRotation, degrees, vibrato, elasticity);
}

Vector2 ShakeAt(float part, int times)
{
    const float swing = part * static_cast<float>(times) * Pi;
    const float left = std::clamp(1 - part, 0.0f, 1.0f);
    return Vector2(std::sin(swing * 1.93f) * 0.7f + std::sin(swing * 3.1f) * 0.3f,
                   std::sin(swing * 2.37f) * 0.7f - std::sin(swing * 1.3f) * 0.3f) *
           (left * left);
}
Motion ShakePlace(GameObject& object, Vector2 reach, int times)
{
    return From(object, Position, SetPosition,
                [=](const Vector2& start, float part) { return start + reach * ShakeAt(part, times); });
}
Motion ShakeTurn(GameObject& object, float degrees, int times)
{
    return From(object, Rotation, SetRotation,
                [=](float start, float part) { return start + degrees * ShakeAt(part, times).x; });
}
