// How strong a hunter or outlaw is, over his head, before anybody has hurt him.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class Localization;
class NonPlayerEntity;
class UiText;

class EntityLevelUI : public Component
{
public:
    static void Describe(Fields<EntityLevelUI>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(NonPlayerEntity& creature, Tweens& tweens, const Localization& texts);

    void Hide();

protected:
    void Start() override;

private:
    NonPlayerEntity* _creature = nullptr;
    Tweens* _tweens = nullptr;
    const Localization* _texts = nullptr;
    Ref<UiText> _levelText;
};
