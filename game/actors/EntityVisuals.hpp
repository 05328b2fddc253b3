// What one sees of an actor: it looks where it goes, runs, flashes when it is hurt or healed, swells, and falls when it
// dies. The parameters and states that its animations can have stand in EntityAnimation.
#pragma once

#include "engine/base/Reasons.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Figure.hpp"
#include "game/actors/Entity.hpp"

namespace EntityAnimation
{
constexpr AnimationName Death = "Death";
constexpr AnimationName Growl = "Growl";
constexpr AnimationName IsRunning = "IsRunning";
constexpr AnimationName IsEating = "IsEating";
constexpr AnimationName WarnedAnimationSpeed = "WarnedAnimationSpeed";
constexpr AnimationName Attack = "Attack";
constexpr AnimationName IsAttacking = "IsAttacking";
constexpr AnimationName Burrow = "Burrow";
constexpr AnimationName ShowMuleBag = "ShowBag";
constexpr AnimationName HideMuleBag = "HideBag";
} // namespace EntityAnimation

class EntityVisuals : public Component
{
public:
    using Base = EntityVisuals;
    static constexpr float FlashDuration = 0.25f;

    static void Describe(Fields<EntityVisuals>& fields);

    Animator& GetAnimator() const { return *_animator; }
    Figure* GetFigure() const { return _figure.Get(); }

    // What feedbacks squash: its own object swells and turns as it wants, and the actor's carries the colliders.
    GameObject& GetBody() const { return _figure ? _figure->GetObject() : _animator->GetObject(); }

    bool IsLookingRight() const { return _isLookingRight; }
    // Unless something forces it to look where it does.
    void SetLookDirection(bool isLookingRight);
    void LookRight() { _isLookingRight = true; }
    void LookLeft() { _isLookingRight = false; }
    Hold ForceLookDirection(std::string why) { return _forceLookReasons.Add(std::move(why)); }

    void DoFlash(const Colour& colour);
    void DoScalePunch();

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;

    // Each frame, after all others have moved.
    virtual void UpdateLookDirection();

    Entity& GetEntity() const { return *_entity; }
    EntityMovement& GetMovement() const { return *_movement; }
    Tweens& GetTweens() const { return *_tweens; }

private:
    void OnKilled();
    void OnHealthChanged(int previous, int current, Component* source);
    void ShowDirection();

    Needed<Entity> _entity;
    Needed<EntityMovement> _movement;
    Needed<EntityHealth> _health;
    Needed<Tweens> _tweens;
    Ref<Animator> _animator;
    Ref<Figure> _figure;

    Reasons<> _forceLookReasons;
    Vector2 _originalScale{1};
    float _scaleAdd = 0;
    Tween _scalePunch;
    bool _isLookingRight = true;
};
