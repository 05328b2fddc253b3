// An animal that can be caught and brought home.
#pragma once

#include "game/creatures/NonPlayerEntity.hpp"

// clang-format off
#define CATTLE_ATTACH_REASONS(X) X(None, 0) X(Trailhand, 459859) X(Mule, 553552)
DEFINE_IDS(CattleAttachReason, CATTLE_ATTACH_REASONS);
// clang-format on

class CattleEntity : public NonPlayerEntity
{
public:
    // The picture of its kind for screens: "Cow1_UI".
    static std::string GetCattleUIPrefabName(NonPlayerEntityId id);

    EntityType GetEntityType() const override { return EntityType::Cattle; }
    int GetChargeColliderLayer() const override;

    bool IsAttached() const { return _isAttached; } // a rope holds it
    bool IsDomesticated() const { return _isDomesticated; }

    // Roped, and not willing to go on.
    bool IsResisting() const { return _isResisting; }
    void SetResisting(bool isResisting) { _isResisting = isResisting; }

    void Attach(CattleAttachReason reason);
    void Detach();
    // For show: it can be neither caught nor hurt.
    void Domesticate();
    // Delivered: nothing holds it, it does nothing more.
    void PrepareForCollection();
    void Kill(Component* source) override;
    // Hunters leave show animals alone.
    bool IsDetectable() const override { return !_isDomesticated && NonPlayerEntity::IsDetectable(); }
    // Unless a rope holds it: it stays with whoever leads it.
    void MoveToSpawnPosition() override;

    Signal<Entity&> attached;
    Signal<Entity&> detached;

private:
    bool _isAttached = false;
    bool _isDomesticated = false;
    bool _isResisting = false;
    Hold _safety;
};

struct CattleAttachedEvent
{
    CattleEntity& cattleEntity;
    CattleAttachReason reason;
};
// The hero's lasso let go of one.
struct CattleDetachedFromTrailhandEvent
{
};
