#include "game/debug/CattleEffectivenessScoreDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/UiText.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/world/delivery/DeliverArea.hpp"

namespace
{
constexpr float Reach = 4.5f; // a way that ends so near has led there
}

void CattleEffectivenessScoreDisplay::Describe(Fields<CattleEffectivenessScoreDisplay>& fields)
{
    fields.Add<&CattleEffectivenessScoreDisplay::_text>("text");
}

void CattleEffectivenessScoreDisplay::Show(bool isShown, World& world, ObjectPools& pools, const Config& config)
{
    if (!isShown)
        return world.ForEach<CattleEffectivenessScoreDisplay>(
            [&](const auto& display) { pools.Return(display.GetObject()); });
    world.ForEach<NonPlayerEntitySpawner>([&](const NonPlayerEntitySpawner& spawner) {
        if (Herd herd = GetHerd(spawner, config); !herd.empty())
            pools.Take("cheat-herd", Vector2(0), &spawner.GetObject())
                .Get<CattleEffectivenessScoreDisplay>()
                .Rate(std::move(herd));
    });
}

// Empty if anything else lives there, too.
auto CattleEffectivenessScoreDisplay::GetHerd(const NonPlayerEntitySpawner& spawner, const Config& config) -> Herd
{
    Herd herd;
    const SpawnerRow* const settings = config.spawners.Find(spawner.GetEntitySpawnerSettingsId());
    if (!settings)
        return herd;
    for (const std::string& id : settings->populationDataList)
    {
        const PopulationRow* const row = config.populations.Find(id);
        const CreatureRow* const creature = row ? config.creatures.Find(row->nonPlayerEntityId) : nullptr;
        if (!creature || creature->entityType != EntityType::Cattle)
            return {};
        herd.push_back(row);
    }
    return herd;
}

void CattleEffectivenessScoreDisplay::Rate(Herd herd)
{
    _herd = std::move(herd);
    _distance = std::numeric_limits<float>::max();
    _text->SetText("Unreachable");
    const Owner& use = GetObject().Get<PooledObject>().GetUse();
    for (const DeliverArea* const area : _gameplay->GetDeliverAreas())
        _paths->Find(use, GetObject().GetPosition(), area->GetCollectionPosition(),
                     [this, yard = area->GetCollectionPosition()](const Path& way) { Measure(way, yard); });
}

void CattleEffectivenessScoreDisplay::Measure(const Path& way, Vector2 yard)
{
    if (!way.IsFound() || glm::distance(way.points.back(), yard) > Reach || way.GetLength() >= _distance)
        return;
    _distance = way.GetLength();
    _text->SetText(Log::Format("Effectiveness: {}", std::round(GetScore() * 100) / 100));
}

// He sprints until he is out of breath, walks until he has it back, and so on.
float CattleEffectivenessScoreDisplay::GetTravelSpeed() const
{
    const TrailhandSettingsRow& hero = _config->trailhandSettings;
    const HorseRow* const horse = _trailhand->GetCurrentHorse();
    const float consumption = hero.staminaConsumePerSecond * _stats->GetStaminaConsumptionMultiplier();
    const float sprinting = hero.staminaRecoveryPerSecond / (consumption + hero.staminaRecoveryPerSecond);
    return (_stats->GetSpeed() + (horse ? horse->speed : 0)) * std::lerp(1.0f, hero.sprintMultiplier, sprinting);
}

// The mean of its kinds, by how often each comes.
float CattleEffectivenessScoreDisplay::GetScore() const
{
    const float travel = 2 * _distance / GetTravelSpeed();
    float score = 0, weights = 0;
    for (const PopulationRow* const row : _herd)
    {
        const CreatureRow& animal = *_config->creatures.Find(row->nonPlayerEntityId);
        const float load = _stats->GetDragCapacity() / animal.dragWeight;
        const float coins =
            animal.collectReward.currency == Currency::Coins ? static_cast<float>(animal.collectReward.amount) : 0;
        const auto weight = static_cast<float>(row->spawnChanceWeight);
        weights += weight;
        score += weight * load * coins / (animal.timeToCatch * _stats->GetLassoingSpeedMultiplier() * load + travel);
    }
    return score / weights;
}
