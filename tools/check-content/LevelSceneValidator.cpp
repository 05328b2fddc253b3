#include "tools/check-content/LevelSceneValidator.hpp"

#include "engine/assets/Validation.hpp"
#include "game/hero/TrailhandSpawner.hpp"
#include "game/levels/LevelWorldMapTrailhandPosition.hpp"
#include "game/levels/TrailhandSpawnLocation.hpp"
#include "game/meta/guidance/TargetLocationMarker.hpp"
#include "game/world/places/GoalGate.hpp"
#include "game/world/places/OfferSpots.hpp"
#include "game/world/places/ShortcutGate.hpp"
#include "game/world/places/SnakeOilSeller.hpp"
#include "game/world/sources/ItemSourceSpawner.hpp"

#include <set>

namespace
{
void ValidateMarkers(const std::vector<Placed<TargetLocationMarker>>& markers, Problems& problems)
{
    std::set<std::string> ids;
    std::set<HintTutorialStep> steps;
    for (const auto& [marker, name, position] : markers)
    {
        for (const std::string& id : marker->GetPlaces())
            if (!ids.insert(id).second)
                problems.Fail("More than one TargetLocationMarker with id: '" + id + "'");
        if (const HintTutorialStep step = marker->GetHintTutorialStep();
            step != HintTutorialStep::None && !steps.insert(step).second)
            problems.Fail("More than one TargetLocationMarker for step: '" + std::string(NameOf(step)) + "'");
    }
}

// What the record keeps of them, it keeps by their names.
template <class Place>
void ValidateIds(const Prototype& scene, std::string_view what, Problems& problems)
{
    std::set<std::string> ids;
    for (const auto& [place, name, position] : FindAll<Place>(scene))
    {
        std::string id;
        if constexpr (std::is_same_v<Place, GoalGate>)
            id = place->GetId() == GoalGateId::None ? "" : NameOf(place->GetId());
        else
            id = place->GetId();
        if (id.empty())
            problems.Fail("The " + std::string(what) + " \"" + name + "\" has no id");
        else if (!ids.insert(id).second)
            problems.Fail("More than one " + std::string(what) + " with id: '" + id + "'");
    }
}

// Who stays with an offer for a moment sees it. He shall not do so for a pebble.
void ValidateOffers(const Prototype& scene, Problems& problems)
{
    constexpr float LeastDistance = 5;
    const auto sources = FindAll<ItemSourceSpawner>(scene);
    for (const auto& [offer, name, position] : FindAll<OfferSpot>(scene))
        for (const auto& source : sources)
            if (glm::distance(position, source.position) < LeastDistance)
                problems.Fail("The offer '" + name + "' stands where he gathers: '" + source.name + "' is too near");
}
} // namespace

Problems ValidateLevelScene(const Prototype& scene, const std::string& file)
{
    Problems problems(file);
    const auto fail = [&](std::vector<std::string> faults) {
        for (std::string& fault : faults)
            problems.Fail(std::move(fault));
    };
    if (FindAll<TrailhandSpawner>(scene).size() > 1)
        problems.Fail("More than one TrailhandSpawner found in the scene");

    const auto idOf = [](const Placed<TrailhandSpawnLocation>& location) {
        return location.component->GetTrailhandSpawnLocationId();
    };
    auto locations = FindAll<TrailhandSpawnLocation>(scene);
    std::erase_if(locations, [&](const auto& location) { // named when they are built
        return idOf(location) == TrailhandSpawnLocationId::None;
    });
    fail(ValidateNoDuplicates(locations, idOf));
    fail(ValidateNoDuplicates(FindAll<LevelWorldMapTrailhandPosition>(scene),
                              &Placed<LevelWorldMapTrailhandPosition>::name));
    ValidateMarkers(FindAll<TargetLocationMarker>(scene), problems);
    ValidateIds<ShortcutGate>(scene, "gate", problems);
    ValidateIds<GoalGate>(scene, "gate", problems);
    ValidateIds<SnakeOilSellerSpawner>(scene, "seller", problems);
    ValidateOffers(scene, problems);
    return problems;
}
