// How strong a hunter or outlaw is, over his head, before anybody has hurt him. Only those in view have a label.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class Figure;
class Localization;
class NonPlayerEntity;
class ObjectPools;

class EntityLevelUI : public Component
{
public:
    static void Enter(ComponentTypes& types);
    void Construct(NonPlayerEntity& creature, ObjectPools& pools, Tweens& tweens, const Localization& texts);

    void Hide();

protected:
    void Start() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    bool IsToBeSeen() const;
    void Show();

    NonPlayerEntity* _creature = nullptr;
    ObjectPools* _pools = nullptr;
    Tweens* _tweens = nullptr;
    const Localization* _texts = nullptr;
    Ref<Figure> _figure;
    Ref<GameObject> _label;
    float _above = 0;
};
