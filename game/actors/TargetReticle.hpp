// A mark in the world on whomever the lasso or a gun is meant for. It pops up, stays with him, and shrinks away. What
// it looks like says a class derived from it.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class TargetReticle : public Component
{
public:
    void SetTargetAndShow(GameObject& target);
    void Hide(float delay);

protected:
    static constexpr float GrowTime = 0.25f;

    void LateUpdate() override;

    // Once a frame. `size` is 1 when it has grown. Without a target it is not to be seen.
    virtual void Draw(const GameObject* target, float size) = 0;

private:
    Needed<Tweens> _tweens;
    Ref<GameObject> _target;
    Tween _growth;
    float _size = 0;
    bool _isVisible = false; // or about to be
};
