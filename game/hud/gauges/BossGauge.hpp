// In an arena: whom one fights, how much of him is left, and when he has lost his temper.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/render/SpriteName.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

class Entity;
class EventManager;
class Localization;
class ProgressBar;
class UiImage;
class UiText;

class BossGauge : public Component
{
public:
    struct Face
    {
        NonPlayerEntityId boss = NonPlayerEntityId::None;
        SpriteName calm, angry;

        static void Describe(Fields<Face>& fields);
    };
    static void Describe(Fields<BossGauge>& fields);

protected:
    void Awake() override;

private:
    void OnStarted(const BossLevelStartedEvent& event);
    void OnHealthChanged(int previous, int current, Component*);
    void ShowFace(float part);
    void End();

    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Needed<const Localization> _texts;
    Ref<GameObject> _look;
    Ref<UiText> _name;
    Ref<ProgressBar> _bar;
    Ref<UiImage> _portrait;
    std::vector<Face> _faces;

    Ref<Entity> _boss;
    const Face* _face = nullptr;
    Hold _hiddenPurse; // nobody counts his money here, and it is in the way
    Tween _fill, _flinch;
};
