// What creatures do together, for the trees in content/behaviours: they warn each other, and are bolder in company.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/behaviour/BehaviourTask.hpp"
#include "engine/physics/Physics.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

class ClassRegistry;
class DelayedCalls;
class EntityVisuals;
class Feedbacks;
class GrowlArea;
class ObjectPools;
struct AnimationNames;

void AddHerdTasks(ClassRegistry& classes);

// Warns whoever it has seen, and sets every creature that hears it on him.
class Growl : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;
    Parameter<float> radius = 6;
    // Whoever hears it flashes so often, so many seconds apart.
    Parameter<float> flashDelay = 0.3f;
    Parameter<int> flashNumber = 3;
    NameIn<AnimationNames> animation{"Growl"}; // a state
    NameIn<Feedbacks> feedback{"growl"};

    static void Describe(Fields<Growl>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    void AlertAnimals();
    void HideArea();

    Needed<NonPlayerEntity> _creature;
    Needed<EntityVisuals> _visuals;
    Needed<Feedbacks> _feedbacks;
    Needed<Physics> _physics;
    Needed<ObjectPools> _pools;
    Needed<DelayedCalls> _calls;
    Ref<GrowlArea> _area;
    float _length = 0;
    bool _wasHeard = false;
};

// Fright runs through a herd: its own kind nearby sees the threat too, the farther the later. Who only heard of it
// tells nobody.
class StartleHerd : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;
    Parameter<float> radius = 4;

    static void Describe(Fields<StartleHerd>& fields);

protected:
    void Start() override;

private:
    Needed<NonPlayerEntity> _creature;
    Needed<Physics> _physics;
    Needed<DelayedCalls> _calls;
    Needed<Feedbacks> _feedbacks;
};

// What depends on its own kind near it.
class CompanyCondition : public BehaviourCondition
{
public:
    Parameter<float> radius;

    // It looks around, which is not done each frame.
    std::optional<bool> IsCalledFor() override { return std::nullopt; }

protected:
    explicit CompanyCondition(float usualRadius) : radius(usualRadius) {}

    Needed<NonPlayerEntity> _creature;
    Needed<Physics> _physics;
};

// Whether so many of its kind are near, itself included.
class IsInCompany : public CompanyCondition
{
public:
    Parameter<int> count = 2;

    IsInCompany() : CompanyCondition(6) {}
    static void Describe(Fields<IsInCompany>& fields);

protected:
    bool Holds() override;
};

// Whether none of its kind near is biting: they take turns.
class IsItsTurn : public CompanyCondition
{
public:
    IsItsTurn() : CompanyCondition(4) {}
    static void Describe(Fields<IsItsTurn>& fields);

protected:
    bool Holds() override;
};
