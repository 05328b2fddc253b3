// What creatures do with their feet, eyes and mouths, for the trees in content/behaviours. Each fails where it has
// nobody to do it with.
#pragma once

#include "engine/behaviour/BehaviourTask.hpp"
#include "engine/scene/Ref.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

class CattleEntity;
class ClassRegistry;
class EntityVisuals;
class Feedbacks;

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
    void Construct(NonPlayerEntity& creature, PathFinder& paths, IRandom& random);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    void PickPoint();
    std::optional<Vector2> FindWayOut() const;
    void ChangeSpeed();

    NonPlayerEntity* _creature = nullptr;
    PathFinder* _paths = nullptr;
    IRandom* _random = nullptr;
    float _currentSpeed = 0;
    float _pickedAt = 0;
    float _timeToPick = 0;
};

// Chases until it is so near.
class MoveTowardsTransform : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;
    Parameter<float> speed = 1, targetDistance = 1;

    static void Describe(Fields<MoveTowardsTransform>& fields);
    void Construct(NonPlayerEntity& creature) { _creature = &creature; }

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    bool IsNear() const;
    void Follow();

    NonPlayerEntity* _creature = nullptr;
    Vector2 _followedTo{0};
};

class MoveToRandomPointInsideArea : public BehaviourTask
{
public:
    Parameter<float> speed = 1, radius = 1; // around home

    static void Describe(Fields<MoveToRandomPointInsideArea>& fields);
    void Construct(NonPlayerEntity& creature) { _creature = &creature; }

protected:
    void Start() override;
    void Stop(BehaviourEnd end) override;

private:
    NonPlayerEntity* _creature = nullptr;
};

class StopMoving : public BehaviourTask
{
public:
    void Construct(Locomotion& locomotion) { _locomotion = &locomotion; }

protected:
    void Start() override;

private:
    Locomotion* _locomotion = nullptr;
};

class EntityLookAtTransform : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;

    static void Describe(Fields<EntityLookAtTransform>& fields);
    void Construct(EntityVisuals& visuals) { _visuals = &visuals; }

protected:
    void Start() override;

private:
    EntityVisuals* _visuals = nullptr;
};

class WaitRandomTime : public BehaviourTask
{
public:
    Parameter<float> minWaitTime = 0, maxWaitTime = 0;
    BehaviourStatus finishStatus = BehaviourStatus::Success;

    static void Describe(Fields<WaitRandomTime>& fields);
    void Construct(IRandom& random) { _random = &random; }

protected:
    void Start() override;
    void Update() override;

private:
    IRandom* _random = nullptr;
    float _wait = 0;
};

class EntityEat : public BehaviourTask
{
public:
    Parameter<float> minEatTime = 0, maxEatTime = 0;

    static void Describe(Fields<EntityEat>& fields);
    void Construct(EntityVisuals& visuals, IRandom& random);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    EntityVisuals* _visuals = nullptr;
    IRandom* _random = nullptr;
    float _eatingTime = 0;
};

// Digs in its hooves against the rope, for so long.
class ResistRope : public BehaviourTask
{
public:
    float time = 0.5f;

    static void Describe(Fields<ResistRope>& fields);
    void Construct(CattleEntity& cattle, EntityVisuals& visuals, Feedbacks& feedbacks);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd) override;

private:
    void SetResisting(bool isResisting);

    CattleEntity* _cattle = nullptr;
    EntityVisuals* _visuals = nullptr;
    Feedbacks* _feedbacks = nullptr;
};

// Sets a trigger of the creature's animations, "Startle", and waits so long.
class PlayAnimation : public BehaviourTask
{
public:
    std::string trigger;
    Parameter<float> time = 0;
    std::string feedback; // along with it

    static void Describe(Fields<PlayAnimation>& fields);
    void Construct(EntityVisuals& visuals, Feedbacks& feedbacks);

protected:
    void Start() override;
    void Update() override;

private:
    EntityVisuals* _visuals = nullptr;
    Feedbacks* _feedbacks = nullptr;
};

class SetSensorSightRadius : public BehaviourTask
{
public:
    Parameter<float> sightRadius = 0;

    static void Describe(Fields<SetSensorSightRadius>& fields);
    void Construct(NonPlayerEntitySensor& sensor) { _sensor = &sensor; }

protected:
    void Start() override;

private:
    NonPlayerEntitySensor* _sensor = nullptr;
};

class SetTargetFromSensor : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;

    static void Describe(Fields<SetTargetFromSensor>& fields);
    void Construct(NonPlayerEntitySensor& sensor) { _sensor = &sensor; }

protected:
    void Start() override;

private:
    NonPlayerEntitySensor* _sensor = nullptr;
};

class SetEntityCollidersState : public BehaviourTask
{
public:
    Parameter<bool> state = true;

    static void Describe(Fields<SetEntityCollidersState>& fields);
    void Construct(NonPlayerEntity& creature) { _creature = &creature; }

protected:
    void Start() override;

private:
    NonPlayerEntity* _creature = nullptr;
};

class DestroyEntity : public BehaviourTask
{
public:
    void Construct(NonPlayerEntity& creature) { _creature = &creature; }

protected:
    void Start() override;

private:
    NonPlayerEntity* _creature = nullptr;
};
