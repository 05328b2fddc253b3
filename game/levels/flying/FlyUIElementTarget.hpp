// Where things of one reason fly to: the experience bar, the star of the reward road.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class FlyUIElementService;

// clang-format off
#define FLY_UI_ELEMENT_REASONS(X) X(None, 0) X(PlayerExperience, 954872) X(DailyTaskRewardRoadProgressIcon, 652453)
DEFINE_IDS(FlyUIElementReason, FLY_UI_ELEMENT_REASONS);
// clang-format on

class FlyUIElementTarget : public Component
{
public:
    using Base = FlyUIElementTarget;
    static void Describe(Fields<FlyUIElementTarget>& fields);

    FlyUIElementReason GetReason() const { return _reason; }
    GameObject& GetPlace() const { return _place ? *_place : GetObject(); }

    // Something has arrived.
    virtual void React() {}

protected:
    void Awake() override;

private:
    Needed<FlyUIElementService> _flights;
    FlyUIElementReason _reason = FlyUIElementReason::None;
    Ref<GameObject> _place;
};

// Its icon gives a little under each arrival.
class FlyUIElementTargetExperience : public FlyUIElementTarget
{
public:
    static void Describe(Fields<FlyUIElementTargetExperience>& fields);

    void React() override;

private:
    Needed<Tweens> _tweens;
    Ref<GameObject> _icon;
    float _scalePower = 0.5f;
    float _halfDuration = 0.25f;
    Tween _punch;
};
