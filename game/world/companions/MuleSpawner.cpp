#include "game/world/companions/MuleSpawner.hpp"

#include "engine/scene/Templates.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/playerdata/mule/MuleService.hpp"
#include "game/world/companions/MuleEntity.hpp"
#include "game/world/delivery/DeliverArea.hpp"

void MuleSpawner::Construct()
{
    _mules->unlocked.AddListener<&MuleSpawner::Spawn>(this);
    _events->AddListener<&MuleSpawner::OnLevelLoaded>(this);
}

void MuleSpawner::OnLevelLoaded(const GameLevelLoadedEvent&)
{
    _isLevelReady = true;
    for (const auto& [mule, name] : MembersOf<CompanionId>())
        if (_mules->IsUnlocked(mule))
            Spawn(mule);
}

void MuleSpawner::Spawn(CompanionId mule)
{
    const auto& areas = _gameplay->GetDeliverAreas();
    if (_isLevelReady && !areas.empty() && _spawned.insert(mule).second)
        _templates->Create<MuleEntity>(TemplateName(std::string(NameOf(mule))), nullptr,
                                       areas.front()->GetMuleDeliveryPoint(mule));
}
