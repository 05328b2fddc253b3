#include "game/hero/weapons/WeaponMarks.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/TargetReticle.hpp"
#include "game/config/rows/WeaponRows.hpp"

NameIn<Feedbacks> GetShotFeedback(const WeaponRow& weapon, const Feedbacks& feedbacks)
{
    if (const std::string own = "shot-" + weapon.customVfxName; !weapon.customVfxName.empty() && feedbacks.Has(own))
        return NameIn<Feedbacks>(own);
    switch (weapon.rangeWeaponType)
    {
    case RangeWeaponType::Bow:
        return "shot-bow";
    case RangeWeaponType::Shotgun:
        return "shot-shotgun";
    case RangeWeaponType::Rifle:
        return "shot-rifle";
    default:
        return "shot-gun";
    }
}

void WeaponTargetReticle::HideAndReturn()
{
    Hide(0);
    _pools->ReturnIn(GetObject(), Clock::Game, GrowTime);
}

void WeaponTargetReticle::Draw(const GameObject* target, float size)
{
    if (target)
        GetObject().SetPosition(target->GetPosition());
    GetObject().SetLocalScale(Vector2(target ? size : 0));
}

void WeaponRangeArea::Describe(Fields<WeaponRangeArea>& fields)
{
    fields.Add<&WeaponRangeArea::_area>("area");
    fields.Add<&WeaponRangeArea::_visibleAlpha>("visibleAlpha");
    fields.Add<&WeaponRangeArea::_fadeDuration>("fadeDuration");
}

void WeaponRangeArea::Awake()
{
    _area->SetOpacity(0);
}

void WeaponRangeArea::SetVisible(bool isVisible)
{
    if (std::exchange(_isVisible, isVisible) == isVisible)
        return;
    _fade.Stop();
    const float from = _area->GetColour().a, to = isVisible ? _visibleAlpha : 0;
    _fade = _tweens->Play(
        *this, [this, from, to](float part) { _area->SetOpacity(Mix(from, to, part)); }, _fadeDuration,
        Ease::InOutSine);
}
