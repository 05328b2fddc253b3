#include "game/world/delivery/CattleYard.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/world/delivery/CattleYardService.hpp"

void CattleYard::Describe(Fields<CattleYard>& fields)
{
    fields.Add<&CattleYard::_biome>("biome");
    fields.Add<&CattleYard::_places>("places", NotEmpty());
}

void CattleYard::Start()
{
    _random->Shuffle(_places);
    for (const CattleYardEntityData& each : _yards->GetCattle(_biome))
        if (_config->creatures.Find(each.nonPlayerEntityId)) // a newer game may have brought it home
            Add(each.nonPlayerEntityId, false);
    _events->AddListener<&CattleYard::OnCattleCollected>(this); // what came before is among them
}

void CattleYard::OnCattleCollected(const CattleCollectedEvent& event)
{
    if (event.biomeId != _biome || !event.IsNew())
        return;
    Add(event.nonPlayerEntityId, true);
    _events->Ask(TrailhandInfoToastRequestEvent{
        .text = std::string(_texts->Get("CATTLE_NEW")), .colour = Colour::FromHex(0xFCC740), .amount = 1});
}

void CattleYard::Add(NonPlayerEntityId kind, bool isAnimated)
{
    if (_places.empty())
        return;
    const Vector2 place = GetObject().ToWorld(_places[_count++ % _places.size()]);
    static_cast<CattleEntity&>(_factory->Create(kind, 0, place, isAnimated, &GetObject())).Domesticate();
}
