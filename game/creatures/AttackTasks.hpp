// How creatures hurt, for the trees in content/behaviours. Each can be seen coming: the attacker stands, turns and
// winds up, and only then strikes at whatever is still there. Each fails where it has nobody alive to attack.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/behaviour/BehaviourTask.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/TemplateName.hpp"
#include "game/contracts/Knockback.hpp"
#include "game/contracts/ids/ItemIds.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/StompArea.hpp"

class ClassRegistry;
class EntityVisuals;
class Feedbacks;
class ObjectPools;
class PathFinder;
struct AnimationNames;

void AddAttackTasks(ClassRegistry& classes);

class AttackTask : public BehaviourTask
{
public:
    Parameter<Ref<Entity>> target;
    Parameter<float> windUp = 0.25f;            // seconds
    NameIn<AnimationNames> animation{"Attack"}; // its trigger
    NameIn<Feedbacks> feedback;                 // of the blow
    NameIn<Feedbacks> warning{"wind-up"};       // is heard first, also from beyond the screen
    Parameter<float> lead = 0;                  // aims where the target will be in so many seconds, if it rides on

    template <class Task>
    static void Describe(Fields<Task>& fields)
    {
        fields.template Add<&Task::target>("target");
        fields.template Add<&Task::windUp>("windUp");
        fields.template Add<&Task::animation>("animation");
        fields.template Add<&Task::feedback>("feedback");
        fields.template Add<&Task::warning>("warning");
        fields.template Add<&Task::lead>("lead");
    }

protected:
    void Start() override;
    void Update() override;

    // Each frame from the end of the wind-up on, until it succeeds.
    virtual void Strike(Entity& victim) = 0;
    virtual bool ShowsAnimationFirst() const { return true; }
    // The ground that will be hit is marked, for whoever wants to leave it. 0: only the target is.
    virtual float GetStruckRadius() const { return 0; }
    virtual Vector2 GetStruckPlace() const { return _creature->GetPosition(); }

    Entity* FindTarget() const;
    // Where to aim at it: ahead of it, unless something stands in its way.
    Vector2 FindAim(const Entity& victim) const;
    void Face(const Entity& entity);
    void ShowAnimation();
    void PlayFeedback(Vector2 at);
    void PlayFeedback(Vector2 at, const NameIn<Feedbacks>& other);
    // Damage, which grows with the creature's level, and push, in its name.
    void Hurt(Entity& victim, int damage, Vector2 direction, const Knockback& knockback);

    NonPlayerEntity& GetCreature() const { return *_creature; }
    EntityVisuals& GetVisuals() const { return *_visuals; }
    ObjectPools& GetPools() const { return *_pools; }

private:
    Needed<NonPlayerEntity> _creature;
    Needed<EntityVisuals> _visuals;
    Needed<Feedbacks> _feedbacks;
    Needed<ObjectPools> _pools;
    Needed<const PathFinder> _paths;
};

// A bite, a blow, with a leap after whoever runs. Who has got away by then is not hit.
class AttackEntity : public AttackTask
{
public:
    Parameter<int> damage;
    Parameter<float> reach = 1.5f;
    Parameter<float> leapSpeed = 0;
    Parameter<Knockback> knockback;

    static void Describe(Fields<AttackEntity>& fields);

protected:
    void Start() override;
    void Update() override;
    void Strike(Entity& victim) override;
    void Stop(BehaviourEnd) override;
};

// Everyone in front of it, within an angle.
class RangedAreaAttack : public AttackTask
{
public:
    Parameter<int> damage;
    Parameter<float> range = 2, angle = 90;
    Parameter<Knockback> knockback;

    static void Describe(Fields<RangedAreaAttack>& fields);

protected:
    void Strike(Entity& victim) override;
    float GetStruckRadius() const override { return range.Get(); }

private:
    Needed<Physics> _physics;
};

// Straight at where the target was, until it hits somebody or something, or is out of breath. Its way may be shown on
// the ground first: whoever has left that is safe, and who lured it against a wall has all the time that it is dizzy.
class ChargeAttack : public AttackTask
{
public:
    Parameter<float> speed = 1, time = 1;
    Parameter<int> damage;
    Parameter<Knockback> knockback, selfKnockback;
    bool showsWay = false;
    Parameter<float> dizzy = 0; // seconds

    static void Describe(Fields<ChargeAttack>& fields);

protected:
    void Start() override;
    void Strike(Entity& victim) override;
    void Stop(BehaviourEnd end) override;

private:
    void ShowWay();
    void Begin(const Entity& victim);
    void OnCollision(const Contact& contact);
    void GetDizzy();

    Needed<const Physics> _physics;
    Vector2 _direction{0};
    float _charged = -1;   // seconds; below 0 before it runs
    float _dizzyUntil = 0; // of this task; 0 while it is not
};

// Bursts of projectiles. The damage is that of all of them together.
class ShootAtEntity : public AttackTask
{
public:
    Parameter<int> damage, bursts = 1, projectilesPerBurst = 1;
    Parameter<float> timeBetweenBursts = 0.25f, burstAngle = 0, randomSpreadAngle = 0;
    Parameter<ProjectileId> projectile = ProjectileId::Bullet;
    Parameter<float> speed = 9, maxDistance = 9;
    Parameter<float> muzzleHeight = 0.6f; // above the creature's feet
    Parameter<Knockback> knockback, selfKnockback;

    static void Describe(Fields<ShootAtEntity>& fields);

protected:
    void Start() override;
    void Strike(Entity& victim) override;
    bool ShowsAnimationFirst() const override { return false; }

private:
    void FireBurst(const Entity& victim);

    Needed<IRandom> _random;
    int _burstsLeft = 0;
    float _timeToBurst = 0;
};

// Shots all around, along the spokes of a wheel that the ground may show: the first one away from us, and as flat as it
// is drawn. Between them one is safe, until the next ones come.
class ShootAround : public AttackTask
{
public:
    Parameter<int> damage; // of each
    Parameter<int> bursts = 1, projectiles = 9;
    Parameter<float> timeBetweenBursts = 1, turn = 0; // degrees by which each burst is turned against the last
    Parameter<float> timeToPass = 0.5f;               // until the shots are beyond whoever fights it
    Parameter<ProjectileId> projectile = ProjectileId::Bullet;
    Parameter<float> speed = 5, maxDistance = 9, flatness = 1;
    Parameter<Knockback> knockback;

    static void Describe(Fields<ShootAround>& fields);

protected:
    void Start() override;
    void Strike(Entity& victim) override;

private:
    std::vector<Vector2> FindSpokes() const;
    void ShowSpokes(float timeToBurst);
    void FireAround();

    int _fired = 0; // bursts
    float _timeToBurst = 0;
    bool _isShown = false; // where the next burst will fly
};

// A heavy foot: everyone near is hurt by the ring that it sends out. Or something heavy comes down where the target is:
// a shell or, if it leaps, the creature itself, over all that stands between.
class StompAttack : public AttackTask
{
public:
    Parameter<float> scale = 1;
    Parameter<int> damage;
    TemplateName area{"stomp-area"};
    bool isAimed = false, leaps = false;
    bool marksGround = true; // a shell brings its own mark

    static void Describe(Fields<StompAttack>& fields);

protected:
    void Start() override;
    void Update() override;
    void Strike(Entity& victim) override;
    void Stop(BehaviourEnd end) override;
    float GetStruckRadius() const override { return marksGround ? scale.Get() * StompArea::Radius : 0; }
    Vector2 GetStruckPlace() const override { return _place; }

private:
    Vector2 _place{0};
};
