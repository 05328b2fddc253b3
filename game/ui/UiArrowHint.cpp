#include "game/ui/UiArrowHint.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/ScrollView.hpp"

void UiArrowHint::Describe(Fields<UiArrowHint>& fields)
{
    fields.Add<&UiArrowHint::_arrow>("arrow");
}

void UiArrowHint::SetShown(bool isShown)
{
    GameObject& object = GetObject();
    if (isShown == (object.IsActiveSelf() && !_isLeaving))
        return;
    if (!object.IsActive())
        return object.SetActive(isShown);
    _isLeaving = !isShown;
    FadeArrowTo(isShown ? 1 : 0);
    if (_isLeaving)
        _fade.Then([&object] { object.SetActive(false); });
}

void UiArrowHint::FadeArrowTo(float alpha)
{
    constexpr float FadeTime = 0.5f;
    _fade.Stop();
    _fade = _tweens->Play(*this, FadeTo(*_arrow, alpha), FadeTime).On(Clock::Frame);
}

void UiArrowHint::OnEnable()
{
    constexpr float OneWay = 0.75f, Height = 30, Growth = 1.25f;
    const Vector2 place = _arrow->GetLocalPosition(), scale = _arrow->GetLocalScale();
    _bounce = _tweens
                  ->Play(*this, Sequence()
                                    .Append(MoveTo(*_arrow, place + Vector2(0, Height)), OneWay)
                                    .Join(ScaleTo(*_arrow, scale * Growth), OneWay))
                  .On(Clock::Frame)
                  .Repeat(Tween::Forever, Rounds::BackAndForth);
    _isLeaving = false;
    _isNew = true;
    FadeTo(*_arrow, 0)(1);
    FadeArrowTo(1);
}

void UiArrowHint::Update()
{
    constexpr float Reach = 90; // of the arrow, over what it points at
    auto* const list = std::exchange(_isNew, false) ? GetObject().FindInParents<ScrollView>() : nullptr;
    const auto* const thing = list ? GetObject().GetParent()->Find<RectTransform>() : nullptr;
    if (!thing)
        return;
    const Rect box = thing->GetRect();
    list->BringIntoView(*thing, {box.min, box.max + Vector2(0, Reach)}, Travel::AtOnce);
    list->BringIntoView(*thing, Travel::AtOnce);
}

void UiArrowHint::OnDisable()
{
    _bounce.Rewind();
    _fade.Stop();
}
