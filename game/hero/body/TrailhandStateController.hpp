// Whether the hero rides or walks: he rides while he has a horse and nothing holds him on foot.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Reasons.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"

class EntityCollider;
class EntityHitbox;
class Feedbacks;
class TrailhandVisuals;

class TrailhandStateController : public Component
{
public:
    static void Describe(Fields<TrailhandStateController>& fields);

    bool IsUsingHorse() const { return _isUsingHorse.GetValue(); }
    const IBindableProperty<bool>& GetIsUsingHorse() const { return _isUsingHorse; }
    const HorseRow* GetHorse() const { return _horse; }
    // The body that is shown.
    TrailhandVisuals& GetCurrentVisuals() const { return IsUsingHorse() ? *_ridingVisuals : *_soloVisuals; }

    void SetLookDirection(bool isLookingRight);
    void SetCollidersState(bool isOn);
    // He walks until nobody has a reason for it any more.
    Hold KeepOnFoot(std::string why) { return _soloReasons.Add(std::move(why)); }
    // He looks where he does now, wherever he goes.
    Hold ForceLookDirection(const std::string& why);

    Signal<bool> mountHorseChanged;
    Signal<> meleeAttackAnimationFinished;
    Signal<> staminaDepletedAnimationFinished;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnHorseChanged(const HorseChangedEvent& event);
    void OnSoloReasonsChanged() { UpdateState(true, false); }
    void Saddle(const HorseRow* horse);
    void UpdateState(bool isAnimated, bool horseDidChange);

    Needed<EventManager> _events;
    Needed<ITrailhandService> _trailhand;
    Needed<Feedbacks> _feedbacks;
    Needed<EntityCollider> _collider;
    Needed<EntityHitbox> _hitbox;
    Ref<TrailhandVisuals> _soloVisuals, _ridingVisuals;

    Reasons<> _soloReasons;
    BindableProperty<bool> _isUsingHorse{false};
    const HorseRow* _horse = nullptr;
};
