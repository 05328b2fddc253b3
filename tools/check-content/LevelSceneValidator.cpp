#include "tools/check-content/LevelSceneValidator.hpp"

#include "engine/assets/Validation.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/hero/TrailhandSpawner.hpp"
#include "game/levels/LevelWorldMapTrailhandPosition.hpp"
#include "game/levels/TrailhandSpawnLocation.hpp"

namespace
{
template <class T>
struct Placed
{
    const T* component;
    std::string name; // of its object
};

template <class T>
std::vector<Placed<T>> FindAll(const Prototype& scene)
{
    std::vector<Placed<T>> all;
    std::vector<bool> isActive; // by the number of the node; parents come first
    for (const Prototype::Node& node : scene.GetNodes())
    {
        isActive.push_back(node.isActive && (node.parent < 0 || isActive[static_cast<std::size_t>(node.parent)]));
        for (const Prototype::Part& part : node.parts)
            if (const T* const found = isActive.back() ? part.componentClass->As<T>(*part.values) : nullptr)
                all.push_back({found, node.name});
    }
    return all;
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
    return problems;
}
