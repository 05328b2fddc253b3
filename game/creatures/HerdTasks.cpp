#include "game/creatures/HerdTasks.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/actors/EntityVisuals.hpp"
#include "game/creatures/GrowlArea.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"

namespace
{
constexpr Colour Alerted{1, 0.9f, 0.41f, 1};
constexpr float SpeedOfFright = 9; // world units a second
constexpr EntityType Animals = EntityType::Cattle | EntityType::Predator | EntityType::Enemy;

// Those who can be told something, the teller apart.
template <class Tell>
void TellNeighbours(const Physics& physics, const NonPlayerEntity& teller, float radius, EntityType types, Tell tell)
{
    for (Entity* const entity : FindEntitiesInCircle(physics, teller.GetPosition(), radius, types))
        if (entity != &teller)
            tell(static_cast<NonPlayerEntity&>(*entity));
}
} // namespace

void AddHerdTasks(ClassRegistry& classes)
{
    AddBehaviour<Growl>(classes, "Growl");
    AddBehaviour<StartleHerd>(classes, "StartleHerd");
    AddBehaviour<IsInCompany>(classes, "IsInCompany");
    AddBehaviour<IsItsTurn>(classes, "IsItsTurn");
}

// --- growling

void Growl::Describe(Fields<Growl>& fields)
{
    fields.Add<&Growl::target>("target");
    fields.Add<&Growl::radius>("radius");
    fields.Add<&Growl::flashDelay>("flashDelay");
    fields.Add<&Growl::flashNumber>("flashNumber");
    fields.Add<&Growl::animation>("animation");
    fields.Add<&Growl::feedback>("feedback");
}

void Growl::Start()
{
    if (!target.Get())
        return Fail();
    Animator& animator = _visuals->GetAnimator();
    _wasHeard = false;
    _creature->GetLocomotion().StopMoving();
    animator.Called("GrowlAlertAnimals").Listen(*this, [this] { AlertAnimals(); });
    animator.Play(animation);
    _length = animator.GetStateLength();
    _feedbacks->Play(*_creature, _creature->FindFeedback(feedback), {.at = _creature->GetPosition()});
    _area = &_pools->Take("growl-area", _creature->GetPosition()).Get<GrowlArea>();
    _area->Setup(radius.Get());
}

void Growl::Stop(BehaviourEnd)
{
    HideArea();
}

void Growl::HideArea()
{
    if (_area)
        std::exchange(_area, nullptr)->Stop();
}

void Growl::Update()
{
    if (GetElapsed() < _length)
        return;
    AlertAnimals(); // also those whose animation has no such moment
    Succeed();
}

void Growl::AlertAnimals()
{
    Entity* const threat = target.Get().Get();
    HideArea();
    if (!threat || std::exchange(_wasHeard, true))
        return;
    TellNeighbours(*_physics, *_creature, radius.Get(), Animals, [&](NonPlayerEntity& animal) {
        if (&animal == threat)
            return;
        // A herd does not run from the cow that is hunted, but from the hunter.
        const bool isOfItsKind = animal.GetEntityType() == threat->GetEntityType();
        Entity& enemy = isOfItsKind ? *_creature : *threat;
        const bool isNews = animal.GetSensor().GetTargetEntity() != &enemy;
        animal.GetSensor().SetTarget(enemy);
        for (int flash = 0; isNews && flash < flashNumber.Get(); ++flash)
            _calls->In(animal, Clock::Real, flashDelay.Get() * static_cast<float>(flash),
                       [&animal] { animal.Flash(Alerted); });
    });
}

// --- fright

void StartleHerd::Describe(Fields<StartleHerd>& fields)
{
    fields.Add<&StartleHerd::target>("target");
    fields.Add<&StartleHerd::radius>("radius");
}

void StartleHerd::Start()
{
    const Ref<Entity> threat = target.Get();
    Succeed();
    if (!threat || !_creature->GetSensor().SeesTarget())
        return;
    _feedbacks->Play(*_creature, "startled", {.at = _creature->GetPosition()});
    TellNeighbours(*_physics, *_creature, radius.Get(), _creature->GetEntityType(), [&](NonPlayerEntity& other) {
        const float distance = glm::distance(other.GetPosition(), _creature->GetPosition());
        NonPlayerEntitySensor& sensor = other.GetSensor();
        _calls->In(sensor, Clock::Game, distance / SpeedOfFright, [&sensor, threat] {
            if (threat && !sensor.HasTarget())
                sensor.SetTarget(*threat);
        });
    });
}

// --- company

void IsInCompany::Describe(Fields<IsInCompany>& fields)
{
    fields.Add<&IsInCompany::count>("count");
    fields.Add<&IsInCompany::radius>("radius");
}

bool IsInCompany::Holds()
{
    const auto near =
        FindEntitiesInCircle(*_physics, _creature->GetPosition(), radius.Get(), _creature->GetEntityType());
    return static_cast<int>(near.size()) >= count.Get();
}

// --- turns

void IsItsTurn::Describe(Fields<IsItsTurn>& fields)
{
    fields.Add<&IsItsTurn::radius>("radius");
}

bool IsItsTurn::Holds()
{
    bool isItsTurn = true;
    TellNeighbours(*_physics, *_creature, radius.Get(), _creature->GetEntityType(),
                   [&](const NonPlayerEntity& other) { isItsTurn &= !other.IsBiting(); });
    return isItsTurn;
}
