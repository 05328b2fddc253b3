// A mark in the world on whomever the lasso or a gun is meant for. It fades in and out, and stays with him. What it
// looks like says a class derived from it.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class TargetReticle : public Component
{
public:
    void SetTargetAndShow(GameObject& target);
    void Hide(float delay);

protected:
    void LateUpdate() override;

    // Once a frame. Without a target it is not to be seen.
    virtual void Draw(const GameObject* target, float opacity) = 0;

private:
    void Fade(float opacity, float delay);

    Needed<Tweens> _tweens;
    Ref<GameObject> _target;
    Tween _fade;
    float _opacity = 0;
};
