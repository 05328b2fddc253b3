// An animal that belongs to the hero and goes its own ways to help him.
#pragma once

#include "game/actors/Entity.hpp"
#include "game/actors/EntityVisuals.hpp"
#include "game/actors/Locomotion.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

class Feedbacks;
class GameplayManagementService;
class TrailhandEntity;

struct CompanionSpawnedEvent
{
    CompanionId companionId;
};

class CompanionEntity : public Entity
{
public:
    using Base = CompanionEntity;
    static void Describe(Fields<CompanionEntity>& fields);

    EntityType GetEntityType() const override { return EntityType::Companion; }
    CompanionId GetId() const { return _id; }

protected:
    void Update() override;

    // Null while there is none.
    TrailhandEntity* GetTrailhand() const;
    EntityVisuals& GetVisuals() const { return *_visuals; }

    void SetMovementSpeed(float speed);
    void SetCloseEnoughDistance(float distance) { _closeEnough = distance; }
    // Follows the target wherever it goes, until it is near enough; `reached` is called once. A target that is gone
    // ends the walk without a word.
    void MoveTo(std::function<std::optional<Vector2>()> target, std::function<void()> reached);
    void StopMoving();
    // In a puff of dust.
    void TeleportTo(Vector2 place);

private:
    void Reach();

    Needed<Locomotion> _locomotion;
    Needed<EntityVisuals> _visuals;
    Needed<GameplayManagementService> _gameplay;
    Needed<Feedbacks> _feedbacks;
    CompanionId _id = CompanionId::None;

    float _closeEnough = 1;
    std::function<std::optional<Vector2>()> _target; // null while it stands
    std::function<void()> _reached;
    Vector2 _askedFor{0};
};
