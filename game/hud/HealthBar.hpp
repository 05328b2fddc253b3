// Over whoever is hurt: how much he can still take and, for those who fight back, how strong he is. It goes with his
// death, half a second after he is well again, or when he is out of sight.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class CanvasGroup;
class Entity;
struct CheatState;
class ObjectPools;
class ProgressBar;
class UiText;

class HealthBar : public Component
{
public:
    static void Describe(Fields<HealthBar>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(ObjectPools& pools, Tweens& tweens, const CheatState& cheats);

    void Follow(Entity& entity);
    const Entity* GetEntity() const { return _entity.Get(); }

protected:
    void LateUpdate() override;

private:
    void OnHealthChanged(int previous, int current, Component*);
    void Leave();

    ObjectPools* _pools = nullptr;
    Tweens* _tweens = nullptr;
    const CheatState* _cheats = nullptr;
    Ref<CanvasGroup> _look;
    Ref<ProgressBar> _bar;
    Ref<UiText> _level;
    Ref<Entity> _entity;
    float _above = 0;
    Tween _fade;
};
