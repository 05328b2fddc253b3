#include "game/world/delivery/DeliverArea.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/world/buildings/UpgradeableBuilding.hpp"
#include "game/world/delivery/CattleYardService.hpp"
#include "game/world/zones/AutomaticItemTransfer.hpp"

#include <array>

namespace
{
// Each animal of a herd is counted higher than the last: home, a fourth, a fifth, an octave.
constexpr std::array HerdPitches = {1.0f, 1.335f, 1.498f, 2.0f};
} // namespace

void DeliverArea::Describe(Fields<DeliverArea>& fields)
{
    fields.Add<&DeliverArea::_muleDeliveryPoint>("muleDeliveryPoint").Optional();
    fields.Add<&DeliverArea::_premiumMuleDeliveryPoint>("premiumMuleDeliveryPoint").Optional();
    fields.Add<&DeliverArea::_itemTransfer>("itemTransfer").Optional();
    fields.Add<&DeliverArea::_gate>("gate").Optional();
    fields.Add<&DeliverArea::_yard>("yard").Optional();
}

void DeliverArea::Awake()
{
    _gameplay->RegisterDeliverArea(*this);
    _places->RegisterTrackable(*this);
}

void DeliverArea::OnDestroy()
{
    _gameplay->UnregisterDeliverArea(*this);
    _places->UnregisterTrackable(*this);
}

void DeliverArea::OnTrailhandEnter(TrailhandEntity& trailhand)
{
    _visitor = &trailhand;
}

void DeliverArea::OnTrailhandExit(TrailhandEntity&)
{
    _visitor = nullptr;
}

void DeliverArea::Update()
{
    if (!_visitor || !_visitor->GetLasso().IsCarryingCattle())
        return;
    // A copy: each that is collected leaves the lasso's own list.
    CollectCattle(std::vector(_visitor->GetLasso().GetAttachedCattle()));
}

void DeliverArea::CollectCattle(const std::vector<CattleEntity*>& cattle)
{
    const GameLevel* const level = _gameplay->GetCurrentGameLevel();
    if (!level)
        return;
    for (std::size_t i = 0; i < cattle.size(); ++i)
    {
        const FeedbackTarget moment{.at = cattle[i]->GetPosition(),
                                    .after = CattleYardService::TimeBetween * static_cast<float>(i),
                                    .pitch = HerdPitches[std::min(i, HerdPitches.size() - 1)]};
        _feedbacks->Play(*this, "delivered", moment);
        const Currency paid = cattle[i]->GetSettings().collectReward.currency;
        _feedbacks->Play(*this, NameIn<Feedbacks>("paid-" + std::string(NameOf(paid))), moment);
    }
    _yards->CollectCattle(level->GetBiomeId(), cattle);
    if (GameObject* const gate = FindGate())
        _feedbacks->Play(*this, "yard-gate", {.at = gate->GetPosition(), .object = gate});
}

GameObject* DeliverArea::FindGate() const
{
    const GameObject* const look = _yard ? _yard->GetLook() : nullptr;
    const BuildingUpgrade* const upgrade = look ? look->Find<BuildingUpgrade>() : nullptr;
    return upgrade ? upgrade->GetGateway() : _gate.Get();
}

bool DeliverArea::TransferItems(ItemContainerType from, GameObject& source)
{
    return _itemTransfer && _itemTransfer->Transfer(from, source);
}

Vector2 DeliverArea::GetMuleDeliveryPoint(CompanionId mule) const
{
    const Ref<GameObject>& point = mule == CompanionId::MulePremium ? _premiumMuleDeliveryPoint : _muleDeliveryPoint;
    return point ? point->GetPosition() : GetCollectionPosition();
}
