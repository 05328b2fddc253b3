#include "tools/bench/Bench.hpp"

#include "game/config/BalanceDocument.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "tests/support/SavedGame.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <chrono>

namespace
{
// A player who has been nearly everywhere and owns nearly everything.
void PlayForMonths(PlayerData& record, const Config& config)
{
    const DateTime now = DateTime::From(2030, 1, 1);
    for (const ItemRow& item : config.items)
    {
        const ItemStack stack{item.itemId, item.maxStackAmount, 0};
        for (auto* stacks : {&record.inventoryData.saddlebagItemStacks, &record.inventoryData.trunkItemStacks,
                             &record.inventoryData.muleItemStacks, &record.inventoryData.premiumMuleItemStacks})
            if (stacks->size() < 60)
                stacks->push_back(stack);
    }
    for (const JourneyMissionRow& mission : config.journeyMissions)
        record.playerTasksData.completedJourneyMissions.push_back(mission.id);
    for (const PlayerTaskRow& task : config.playerTasks)
        record.playerTasksData.journeyTaskProgressDataDictionary[task.id] = {task.id, 100, true};
    for (const DialogRow& dialog : config.dialogs)
    {
        record.progressionData.dialogsSeen.push_back(dialog.id);
        record.analyticsData.watchedDialogs.push_back(dialog.id);
    }
    for (const BuildingUpgradeRow& building : config.buildingUpgrades)
        record.buildingsData.buildingsLevel[building.buildingId] = building.buildingLevel;
    for (const SkillLevelRow& skill : config.skillLevels)
        record.progressionData.skillsLevels[skill.skillId] = skill.skillLevel;
    for (const ShopOfferRow& offer : config.shopOffers)
    {
        record.shopData.shopOfferDataDictionary[offer.id] = {now, now, now};
        record.shopData.shopOfferImpressionDictionary[offer.id] = 1000;
    }
    for (const ShortcutGateRow& gate : config.shortcutGates)
        record.adventureData.shortcutGatesOpen.push_back(gate.id);
    for (const CraftingRecipeRow& recipe : config.craftingRecipes)
        record.itemCraftingData.newUnseenCraftingRecipesNotebook.push_back(recipe.id);
    record.analyticsData.counters.fill(123456789);
}
} // namespace

// What saving a late-game record takes of the main thread, on the device and on the server in turns.
Samples MeasureSave(int)
{
    Problems problems;
    const auto config = Config::Read(JoinBalanceTables("content/config", problems).value_or("{}"), "", problems);
    const TemporaryFolder folder;
    SavedGame game(folder.GetPath());
    if (!config || !game.Start())
        return {0};
    PlayForMonths(game.Record().GetPlayerData(), *config);

    Samples samples;
    for (int save = 0; save < 200; ++save)
    {
        const auto start = std::chrono::steady_clock::now();
        if (save % 2)
            game.Record().SaveLocal();
        else
            game.Record().SaveRemote();
        samples.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
        game.Settle();
    }
    return samples;
}
