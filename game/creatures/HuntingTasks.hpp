// How hunters and outlaws move around whom they are after, for the trees in content/behaviours.
#pragma once

#include "engine/behaviour/BehaviourTask.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

class ClassRegistry;
class EntityVisuals;
class Feedbacks;

void AddHuntingTasks(ClassRegistry& classes);

// Goes around somebody, as far from him as stated: nearer if it was far away, back if it was near. It leaves its kind
// behind, so that a gang surrounds him and does not stand in a heap; what is in the way turns it round.
class CircleTransform : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;
    Parameter<float> speed = 1, distance = 3;
    Parameter<float> minTime = 1, maxTime = 2; // seconds

    static void Describe(Fields<CircleTransform>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    float FindFreeSide() const;
    Vector2 FindDirection(Vector2 from) const;
    bool IsWayClear(Vector2 direction) const;

    Needed<NonPlayerEntity> _creature;
    Needed<const Physics> _physics;
    Needed<PathFinder> _paths;
    Needed<IRandom> _random;
    float _time = 0;
    float _side = 1; // 1 goes round counter-clockwise
};

// Lies in the ground, where only a mound shows and nobody can hit it, or comes out.
class SetBuried : public BehaviourTask
{
public:
    bool state = true;

    static void Describe(Fields<SetBuried>& fields);

protected:
    void Start() override;

private:
    Needed<NonPlayerEntity> _creature;
    Needed<EntityVisuals> _visuals;
    Needed<Feedbacks> _feedbacks;
};

// Digs itself in, and is gone.
class Burrow : public BehaviourTask
{
protected:
    void Start() override;
    void Update() override;

private:
    Needed<NonPlayerEntity> _creature;
    Needed<EntityVisuals> _visuals;
    Needed<Feedbacks> _feedbacks;
};
