// Over whoever is hurt: how much he can still take. It goes with his death, half a second after he is well again, or
// when he is out of sight.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class CanvasGroup;
class Entity;
class ObjectPools;
class ProgressBar;

class HealthUI : public Component
{
public:
    static void Describe(Fields<HealthUI>& fields);

    void Follow(Entity& entity);
    const Entity* GetEntity() const { return _entity.Get(); }

protected:
    void LateUpdate() override;

private:
    void OnHealthChanged(int, int, Component*) { Refresh(); }
    void OnMaxHealthChanged(int) { Refresh(); } // also when it is made well for the hero's return
    void Refresh();
    void Leave();

    Needed<ObjectPools> _pools;
    Needed<Tweens> _tweens;
    Ref<CanvasGroup> _look;
    Ref<ProgressBar> _bar;
    Ref<Entity> _entity;
    float _above = 0;
    Tween _fade;
};
