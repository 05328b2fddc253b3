#include "game/world/sources/ItemSourceSpawner.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/LogOnce.hpp"
#include "engine/scene/Templates.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/world/sources/ItemSource.hpp"

void ItemSourceSpawnData::Describe(Fields<ItemSourceSpawnData>& fields)
{
    fields.Add<&ItemSourceSpawnData::source>("source");
    fields.Add<&ItemSourceSpawnData::weight>("weight", AtLeast(0));
}

void ItemSourceSpawner::Describe(Fields<ItemSourceSpawner>& fields)
{
    fields.Add<&ItemSourceSpawner::_sources>("sources", NotEmpty());
    fields.Add<&ItemSourceSpawner::_spawnRate>("spawnRate", AtLeast(0));
}

void ItemSourceSpawner::Start()
{
    _events->AddListener<&ItemSourceSpawner::OnGathered>(this);
    std::erase_if(_sources, [this](const ItemSourceSpawnData& each) { return !FindRow(each.source.id); });
    if (_sources.empty())
        return;
    RefillPlan plan{.seconds = _spawnRate};
    for (const ItemSourceSpawnData& each : _sources)
        plan.kinds.push_back({each.source.id, each.weight});
    _refill.Begin(*this, std::move(plan),
                  [this](std::size_t kind, bool isAnimated) { return Grow(_sources[kind].source.id, isAnimated); });
}

const ItemSourceRow* ItemSourceSpawner::FindRow(const std::string& id) const
{
    const ItemSourceRow* const row = _config->itemSources.Find(id);
    if (row && _templates->Has(row->prefabName))
        return row;
    Log::WarningOnce("Nothing grows where \"{}\" should: the balance has no such source, or it has no template.", id);
    return nullptr;
}

bool ItemSourceSpawner::Grow(const std::string& id, bool isAnimated)
{
    const ItemSourceRow* const row = FindRow(id);
    if (!row)
        return false;
    if (_current)
        _current->GetObject().Destroy();
    _current = &_templates->Create<ItemSource>(TemplateName(row->prefabName), &GetObject());
    _current->Setup(*row, isAnimated);
    return true;
}

void ItemSourceSpawner::OnGathered(const ItemSourceGatheringFinishedEvent& event)
{
    if (_current && &event.source == _current.Get())
        _refill.Remove(event.source.GetRow().id);
}
