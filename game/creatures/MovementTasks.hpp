// What creatures do with their feet, eyes and mouths, for the trees in content/behaviours. Each fails where it has
// nobody to do it with.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/behaviour/BehaviourTask.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Ref.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

class CattleEntity;
class ClassRegistry;
class EntityVisuals;
class Feedbacks;
struct AnimationNames;

void AddCreatureTasks(ClassRegistry& classes);

// Flees, faster and faster, and never ends by itself.
class MoveAwayFromTransform : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;
    Parameter<float> speed = 1, speedMax = 1, acceleration = 0;
    Parameter<float> maxRadius = 0; // from home; 0: anywhere
    Parameter<float> breath = 0;    // seconds until it tires and falls back to its first speed; 0: never
    Parameter<float> swerve = 0;    // degrees by which it darts to a side

    static void Describe(Fields<MoveAwayFromTransform>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    void PickPoint();
    std::optional<Vector2> FindWayOut() const;
    void ChangeSpeed();

    Needed<NonPlayerEntity> _creature;
    Needed<PathFinder> _paths;
    Needed<IRandom> _random;
    float _currentSpeed = 0;
    float _pickedAt = 0;
    float _timeToPick = 0;
};

// Chases until it is so near and, if it is to have a clear shot, until nothing is in the way that would stop one.
class MoveTowardsTransform : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;
    Parameter<float> speed = 1, targetDistance = 1;
    Parameter<bool> clearShot = false;

    static void Describe(Fields<MoveTowardsTransform>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    bool IsNear();
    void Follow();

    Needed<NonPlayerEntity> _creature;
    Needed<const Physics> _physics;
    Vector2 _followedTo{0};
    std::vector<ColliderHit> _found; // a buffer
};

class MoveToRandomPointInsideArea : public BehaviourTask
{
public:
    Parameter<float> speed = 1, radius = 1;
    Vector2 centre{0}; // from home

    static void Describe(Fields<MoveToRandomPointInsideArea>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd end) override;

private:
    Needed<NonPlayerEntity> _creature;
};

class StopMoving : public BehaviourTask
{
protected:
    void Start() override;

private:
    Needed<Locomotion> _locomotion;
};

class EntityLookAtTransform : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;

    static void Describe(Fields<EntityLookAtTransform>& fields);

protected:
    void Start() override;

private:
    Needed<EntityVisuals> _visuals;
};

class WaitRandomTime : public BehaviourTask
{
public:
    Parameter<float> minWaitTime = 0, maxWaitTime = 0;
    BehaviourStatus finishStatus = BehaviourStatus::Success;

    static void Describe(Fields<WaitRandomTime>& fields);

protected:
    void Start() override;
    void Update() override;

private:
    Needed<IRandom> _random;
    float _wait = 0;
};

class EntityEat : public BehaviourTask
{
public:
    Parameter<float> minEatTime = 0, maxEatTime = 0;

    static void Describe(Fields<EntityEat>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    Needed<EntityVisuals> _visuals;
    Needed<IRandom> _random;
    float _eatingTime = 0;
};

// Digs in its hooves against the rope, for so long.
class ResistRope : public BehaviourTask
{
public:
    float time = 0.5f;

    static void Describe(Fields<ResistRope>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    void SetResisting(bool isResisting);

    Needed<CattleEntity> _cattle;
    Needed<EntityVisuals> _visuals;
    Needed<Feedbacks> _feedbacks;
};

// Sets a trigger of the creature's animations, "Startle", and waits so long.
class PlayAnimation : public BehaviourTask
{
public:
    NameIn<AnimationNames> trigger;
    Parameter<float> time = 0;
    NameIn<Feedbacks> feedback; // along with it

    static void Describe(Fields<PlayAnimation>& fields);

protected:
    void Start() override;
    void Update() override;

private:
    Needed<EntityVisuals> _visuals;
    Needed<Feedbacks> _feedbacks;
};

class SetSensorSightRadius : public BehaviourTask
{
public:
    Parameter<float> sightRadius = 0;

    static void Describe(Fields<SetSensorSightRadius>& fields);

protected:
    void Start() override;

private:
    Needed<NonPlayerEntitySensor> _sensor;
};

class SetTargetFromSensor : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;

    static void Describe(Fields<SetTargetFromSensor>& fields);

protected:
    void Start() override;

private:
    Needed<NonPlayerEntitySensor> _sensor;
};

class SetEntityCollidersState : public BehaviourTask
{
public:
    Parameter<bool> state = true;

    static void Describe(Fields<SetEntityCollidersState>& fields);

protected:
    void Start() override;

private:
    Needed<NonPlayerEntity> _creature;
};

class DestroyEntity : public BehaviourTask
{
protected:
    void Start() override;

private:
    Needed<NonPlayerEntity> _creature;
};
