#include "game/world/chests/ChestSpawner.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/LogOnce.hpp"
#include "engine/base/Random.hpp"
#include "engine/scene/Templates.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/world/chests/Chest.hpp"

void ChestSpawnData::Describe(Fields<ChestSpawnData>& fields)
{
    fields.Add<&ChestSpawnData::chest>("chest");
    fields.Add<&ChestSpawnData::weight>("weight", AtLeast(0));
    fields.Add<&ChestSpawnData::maxPopulation>("maxPopulation", AtLeast(0));
}

void ChestSpawner::Describe(Fields<ChestSpawner>& fields)
{
    fields.Add<&ChestSpawner::_chests>("chests", NotEmpty());
    fields.Add<&ChestSpawner::_positions>("places", NotEmpty());
    fields.Add<&ChestSpawner::_population>("population", AtLeast(0));
    fields.Add<&ChestSpawner::_spawnRate>("spawnRate", AtLeast(0));
}

void ChestSpawner::Start()
{
    for (const Vector2 position : _positions)
        _places.push_back({position, nullptr});
    RefillPlan plan{.population = _population, .seconds = _spawnRate};
    for (const ChestSpawnData& each : _chests)
        plan.kinds.push_back({each.chest.id, each.weight, each.maxPopulation});
    _refill.Begin(*this, std::move(plan), [this](std::size_t kind, bool) { return Bury(_chests[kind].chest.id); });
}

// A phone may keep the game for days without ending it.
void ChestSpawner::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::Pause)
        _leftAt = _calendar->GetCurrentDateTimeUtc();
    if (notice == ApplicationNotice::Resume)
        _refill.MakeUpFor((_calendar->GetCurrentDateTimeUtc() - _leftAt).GetSeconds());
}

bool ChestSpawner::Bury(const std::string& id)
{
    const ChestRow* const row = _config->chests.Find(id);
    if (!row || !_templates->Has(row->chestPrefabName))
    {
        Log::WarningOnce("No chest \"{}\" lies anywhere: the balance does not have it, or it has no template.", id);
        return false;
    }
    std::vector<Place*> free;
    for (Place& place : _places)
        if (!place.chest || !place.chest->CanInteract())
            free.push_back(&place);
    Place** const picked = _random->Pick(free);
    if (!picked)
        return false;
    Place& place = **picked;
    if (place.chest)
        place.chest->GetObject().Destroy();
    place.chest = &_templates->Create<Chest>(TemplateName(row->chestPrefabName), &GetObject(), place.at);
    place.chest->Setup(*row);
    place.chest->opened.AddListener<&ChestSpawner::OnOpened>(this);
    return true;
}

void ChestSpawner::OnOpened(Chest& chest)
{
    _refill.Remove(chest.GetRow().id);
}
