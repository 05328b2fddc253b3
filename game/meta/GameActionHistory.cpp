#include "game/meta/GameActionHistory.hpp"

#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/ids/WorldIds.hpp"
#include "game/meta/GameActionFilters.hpp"
#include "game/meta/journey/HintTutorialSteps.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/progression/BuildingUpgrades.hpp"

namespace
{
// Either it happened or it did not; or it happened so often.
enum class Past
{
    Once,
    Often
};

// All that is known of one kind of action: how much by each name that a row may ask for, and together.
struct PastDeeds
{
    GameActionType type;
    Past past;
    std::int64_t total = 0;
    OrderedMap<std::string, std::int64_t> byName{};
    bool isForNamedRowsOnly = false;
};

class PastCounter
{
public:
    explicit PastCounter(const Config& config) : _config(config), _counts(config.gameActions.size()) {}

    void Count(const PastDeeds& deeds)
    {
        for (std::size_t i = 0; i < _counts.size(); ++i)
            if (const GameActionRow& row = _config.gameActions[i]; row.type == deeds.type)
                _counts[i] = SaturateToInt(_counts[i] + CountFor(row, deeds));
    }
    std::vector<int> Take() { return std::move(_counts); }

private:
    static std::int64_t CountFor(const GameActionRow& row, const PastDeeds& deeds)
    {
        const auto filters = GetFilters(row);
        if (filters.empty())
            return deeds.isForNamedRowsOnly ? 0 : row.value <= 0 ? deeds.total : deeds.total >= row.value;
        std::int64_t count = 0;
        for (const std::string& name : filters.front())
            if (const std::int64_t* const times = deeds.byName.Find(name))
                count = SaturatingAdd(count, CountNamed(row, deeds.past, *times));
        return count;
    }
    // A row that watches for any amount begins one too low, so that the next time counts as its first.
    static std::int64_t CountNamed(const GameActionRow& row, Past past, std::int64_t times)
    {
        if (past == Past::Once)
            return times > 0;
        return row.value <= 0 ? times - 1 : times >= row.value;
    }

    const Config& _config;
    std::vector<int> _counts;
};

void AddTo(std::int64_t& sum, std::int64_t amount)
{
    sum = SaturatingAdd(sum, amount);
}

PastDeeds FindTutorialSteps(const HintTutorialData& record)
{
    PastDeeds deeds{GameActionType::TutorialStepCompleted, Past::Once,
                    GetTutorialStepOrderIndex(record.currentHintTutorialStep)};
    for (const HintTutorialStep step : HintTutorialStepsOrdered)
        deeds.byName[std::string(NameOf(step))] = IsStepCompleted(step, record.currentHintTutorialStep);
    return deeds;
}

// Of a table's rows, those whose id is in the list of what was done.
template <class Rows>
PastDeeds FindDone(GameActionType type, const Rows& rows, const std::vector<std::string>& done)
{
    PastDeeds deeds{type, Past::Once, static_cast<std::int64_t>(done.size())};
    for (const auto& row : rows)
        deeds.byName[row.id] = Contains(done, row.id);
    return deeds;
}

PastDeeds FindSaddlebagItems(const InventoryData& record)
{
    PastDeeds deeds{GameActionType::ItemAddedToSaddlebag, Past::Often};
    for (const ItemStack& stack : record.saddlebagItemStacks)
        if (!stack.IsEmpty())
        {
            AddTo(deeds.total, stack.amount);
            AddTo(deeds.byName[std::string(NameOf(stack.itemId))], stack.amount);
        }
    return deeds;
}

PastDeeds FindBosses(const Config& config, const AdventureData& record)
{
    PastDeeds deeds{GameActionType::BossDefeated, Past::Once,
                    static_cast<std::int64_t>(record.completedBiomeBosses.size())};
    for (const BossAreaRow& row : config.bossAreas)
        if (const std::string boss(NameOf(row.bossEntityId)); !deeds.byName.Contains(boss))
            deeds.byName[boss] = Contains(record.completedBiomeBosses, row.biomeId);
    return deeds;
}

PastDeeds FindPlacesEntered()
{
    PastDeeds deeds{GameActionType::GameActionTriggerEnter, Past::Often};
    for (const auto& [id, name] : MembersOf<GameActionTriggerId>())
        if (id != GameActionTriggerId::None)
            deeds.byName[std::string(name)] = 0;
    return deeds;
}

PastDeeds FindLevels(const ProgressionData& record)
{
    PastDeeds deeds{GameActionType::LevelLoaded, Past::Often};
    for (const auto& [level, times] : record.levelLoadedTimes)
        deeds.byName[level] = times;
    return deeds;
}

PastDeeds FindBuildings(const Config& config, const BuildingsData& record)
{
    PastDeeds deeds{GameActionType::BuildingUpgraded, Past::Often};
    for (const BuildingRow& row : config.buildings)
    {
        const std::int64_t upgrades = CountBuildingUpgrades(config, record, row.buildingId);
        AddTo(deeds.total, upgrades);
        deeds.byName[std::string(NameOf(row.buildingId))] = upgrades;
    }
    return deeds;
}

PastDeeds FindRewards(const ProgressionData& record)
{
    PastDeeds deeds{GameActionType::AbstractRewardAcquired, Past::Once};
    for (const auto& [reward, amount] : record.acquiredAbstractRewardAmounts)
        deeds.byName[std::string(NameOf(reward))] = amount;
    return deeds;
}

PastDeeds FindPurchases(const PurchaseData& record)
{
    PastDeeds deeds{GameActionType::PurchaseCompleted, Past::Often, record.CountAllPurchases()};
    for (const std::string& name : record.nonConsumablePurchases)
        deeds.byName[name] = 1;
    for (const auto& [name, times] : record.consumablePurchases)
        deeds.byName[name] = times;
    return deeds;
}

PastDeeds FindSkills(const ProgressionData& record)
{
    PastDeeds deeds{GameActionType::SkillUpgraded, Past::Often, record.GetTotalSkillUpgrades()};
    for (const auto& [skill, level] : record.skillsLevels)
        if (level > 1)
            deeds.byName[std::string(NameOf(skill))] = level - 1;
    return deeds;
}

PastDeeds FindSkillTabs(const Config& config, const ProgressionData& record)
{
    PastDeeds deeds{.type = GameActionType::SkillUpgraded, .past = Past::Often, .isForNamedRowsOnly = true};
    for (const auto& [tab, name] : MembersOf<SkillsPopupTab>())
        if (tab != SkillsPopupTab::None)
            deeds.byName[std::string(name)] = record.GetTotalSkillUpgrades(config.GetSkills(tab));
    return deeds;
}
} // namespace

std::vector<int> CountPastGameActions(const Config& config, const PlayerData& record, int gearScore)
{
    PastCounter counter(config);
    counter.Count(FindTutorialSteps(record.hintTutorialData));
    counter.Count(FindDone(GameActionType::JourneyMissionCompleted, config.journeyMissions,
                           record.playerTasksData.completedJourneyMissions));
    counter.Count({GameActionType::NewGameSession, Past::Often, record.progressionData.gameSessionsNumber});
    counter.Count(FindSaddlebagItems(record.inventoryData));
    counter.Count(FindBosses(config, record.adventureData));
    counter.Count(FindPlacesEntered());
    counter.Count(FindLevels(record.progressionData));
    counter.Count(FindDone(GameActionType::DialogFinished, config.dialogs, record.progressionData.dialogsSeen));
    counter.Count(FindBuildings(config, record.buildingsData));
    counter.Count({GameActionType::GearScoreReached, Past::Often, gearScore});
    counter.Count(FindRewards(record.progressionData));
    counter.Count(FindPurchases(record.purchaseData));
    counter.Count(FindSkills(record.progressionData));
    counter.Count(FindSkillTabs(config, record.progressionData));
    return counter.Take();
}
