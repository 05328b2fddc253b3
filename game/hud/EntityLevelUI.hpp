// How strong a hunter or outlaw is, over his head, before anybody has hurt him. Only those in view have a label.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class Animator;
class Figure;
class Localization;
class NonPlayerEntity;
class ObjectPools;

class EntityLevelUI : public Component
{
public:
    void Hide();

protected:
    void Start() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    bool IsToBeSeen() const;
    void Show();

    Needed<NonPlayerEntity> _creature;
    Needed<ObjectPools> _pools;
    Needed<Tweens> _tweens;
    Needed<const Localization> _texts;
    Ref<Figure> _figure;
    Ref<Animator> _animator;
    Ref<GameObject> _label;
    float _above = 0;
};
