// Where cattle is brought home: the hero rides in, and all that is on his rope is paid and stays, also what he ropes in
// there. Mules know it too.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/contracts/Guidance.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class AutomaticItemTransfer;
class CattleEntity;
class CattleYardService;
class Feedbacks;
class GameplayManagementService;
class UpgradeableBuilding;

class DeliverArea : public Component, public ITrailhandTrigger, public ITrackable
{
public:
    static void Describe(Fields<DeliverArea>& fields);

    // Whatever country they are from, they go into the yard of this level.
    void CollectCattle(const std::vector<CattleEntity*>& cattle);

    Vector2 GetCollectionPosition() const { return GetObject().GetPosition(); }
    // What the mule has gathered goes home the same way. False if nothing did.
    bool TransferItems(ItemContainerType from, GameObject& source);
    // Where that mule stands to unload.
    Vector2 GetMuleDeliveryPoint(CompanionId mule) const;

    void OnTrailhandEnter(TrailhandEntity& trailhand) override;
    void OnTrailhandExit(TrailhandEntity& trailhand) override;

    TrackableLocation GetTrackableLocation() const override { return TrackableLocation::CattleDeliver; }
    Vector2 GetTrackedPosition() const override { return GetCollectionPosition(); }

protected:
    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    GameObject* FindGate() const;

    Needed<GameplayManagementService> _gameplay;
    Needed<CattleYardService> _yards;
    Needed<Feedbacks> _feedbacks;
    Needed<ILocationTrackingService> _places;
    Ref<TrailhandEntity> _visitor;
    Ref<GameObject> _muleDeliveryPoint, _premiumMuleDeliveryPoint;
    Ref<AutomaticItemTransfer> _itemTransfer;
    Ref<GameObject> _gate;          // is glad when something comes in
    Ref<UpgradeableBuilding> _yard; // or that of its look
};
