// What one sees of a gun's work beside its shots: marks on its targets, and how far it reaches while it looks around.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "game/actors/TargetReticle.hpp"

class Feedbacks;
struct WeaponRow;

// The feedback of a shot: the gun's own, if the balance names one that there is, else that of its kind.
NameIn<Feedbacks> GetShotFeedback(const WeaponRow& weapon, const Feedbacks& feedbacks);

class WeaponTargetReticle : public TargetReticle
{
public:
    // It shrinks away first.
    void HideAndReturn();

protected:
    void Draw(const GameObject* target, float size) override;

private:
    Needed<ObjectPools> _pools;
};

class WeaponRangeArea : public Component
{
public:
    static void Describe(Fields<WeaponRangeArea>& fields);

    void SetRadius(float radius) { GetObject().SetLocalScale(Vector2(radius)); }
    void SetVisible(bool isVisible);

protected:
    void Awake() override;

private:
    Needed<Tweens> _tweens;
    Ref<SpriteRenderer> _area;
    float _visibleAlpha = 0.125f;
    float _fadeDuration = 0.25f;
    bool _isVisible = false;
    Tween _fade;
};
