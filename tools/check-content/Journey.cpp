// Whether the game can be played to its end: a simulated player goes from mission to mission with what the rows give.
#include "tools/check-content/Topics.hpp"

#include "tools/rows/Playthrough.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "game/config/ConfigTables.hpp"

namespace
{
class JourneyCheck
{
public:
    explicit JourneyCheck(Content& content) : _content(content), _config(content.GetConfig()), _play(_config) {}

    void Run()
    {
        Gifts();
        const JourneyMissionRow* const mission = _play.GetStuckAt();
        if (!_play.GetReason().empty())
            return _content.Fail("journeyMissions", mission ? mission->id : "", "",
                                 "cannot be finished: " + _play.GetReason());
        Recipes();
        Builds();
        Unlocks();
    }

private:
    // Things that nothing gives.
    void Gifts()
    {
        std::set<ItemId> given = {ItemId::Hand1}; // everybody has it
        std::set<AbstractRewardId> extras;
        const auto give = [&](std::span<const ItemAmount> items, std::span<const AbstractRewardAmount> rewards) {
            for (const ItemAmount& item : items)
                given.insert(item.itemId);
            for (const AbstractRewardAmount& reward : rewards)
                extras.insert(reward.abstractRewardId);
        };
        for (const LootRow& loot : _config.loot)
            for (const LootItem& entry : loot.lootItems)
                given.insert(entry.itemId);
        for (const LootPoolRow& pool : _config.lootPools)
            for (const WeightedLoot& entry : pool.weightedLootItems)
                given.insert(entry.itemId);
        for (const AbstractRewardPoolRow& pool : _config.abstractRewardPools)
            for (const WeightedAbstractRewardAmount& entry : pool.weightedAbstractRewardAmounts)
                extras.insert(entry.abstractRewardAmount.abstractRewardId);
        for (const CraftingRecipeRow& recipe : _config.craftingRecipes)
            given.insert(recipe.itemId);
        for (const VendorRow& vendor : _config.vendors)
            given.insert(vendor.itemIds.begin(), vendor.itemIds.end());
        for (const BossAreaRow& area : _config.bossAreas)
            give(area.itemRewards, area.abstractRewards);
        for (const ShopOfferRow& offer : _config.shopOffers)
            give(offer.itemRewards, offer.abstractRewards);
        for (const OfferRow& offer : _config.offers)
            give({}, offer.abstractRewards);
        for (const RewardRoadMilestoneRow& stone : _config.rewardRoadMilestones)
            give({{stone.rewardItemAmount}}, {{stone.rewardAbstractAmount}});
        for (const DialogRow& dialog : _config.dialogs)
            give(dialog.itemRewards, {});
        const SettingsRow& settings = _config.GetTables().settings;
        given.insert(settings.startGameEquipment.begin(), settings.startGameEquipment.end());
        given.insert(settings.compensationGiftItems.begin(), settings.compensationGiftItems.end());

        for (const ItemRow& item : _config.items)
            if (!given.contains(item.itemId))
                _content.Fail("itemSettings", item.id, "", "nothing gives it");
        for (const AbstractRewardRow& reward : _config.abstractRewards)
            if (!extras.contains(reward.abstractRewardId))
                _content.Fail("abstractRewardSettings", reward.id, "", "nothing gives it");
    }

    // Everything can be made in the end, and its parts are within reach about when its recipe is.
    void Recipes()
    {
        constexpr int Patience = 6;
        const Places places(_config);
        for (const CraftingRecipeRow& recipe : _config.craftingRecipes)
        {
            const auto fail = [&](std::string text) {
                _content.Fail("craftingRecipes", recipe.id, "ingredients", std::move(text));
            };
            try
            {
                Rancher player = _play.GetPlayer();
                player.time = 0;
                player.Craft(recipe.itemId, 1);
            }
            catch (const StuckError& error)
            {
                fail(Log::Format("cannot be made: {}", error.what()));
            }
            for (const ItemAmount& part : recipe.ingredients)
                if (const auto zone = places.ZoneOf(part.itemId))
                    if (const int level = _play.GetLevelOf(*zone); level > LevelOf(recipe) + Patience)
                        fail(Log::Format("{} comes at hero level {} only", NameOf(part.itemId), level));
        }
    }
    int LevelOf(const CraftingRecipeRow& recipe) const
    {
        int level = recipe.levelLock.level;
        for (const BuildingUpgradeRow* step : _config.GetLevels(recipe.buildingUpgradeLock.buildingId))
            if (step->buildingLevel < recipe.buildingUpgradeLock.upgradeLevel)
                level = std::max(level, step->levelLock.level);
        return level;
    }

    void Builds()
    {
        Rancher player = _play.GetPlayer();
        for (const BuildingRow& building : _config.buildings)
            try
            {
                player.time = 0;
                if (const auto levels = _config.GetLevels(building.buildingId); !levels.empty())
                    player.Build(building.buildingId, levels.back()->buildingLevel);
            }
            catch (const StuckError& error)
            {
                _content.Fail("buildingSettings", building.id, "",
                              Log::Format("cannot be built to the end: {}", error.what()));
            }
        _builder.emplace(std::move(player));
    }

    // What nobody will ever see.
    void Unlocks()
    {
        const Rancher& player = *_builder;
        for (const Field& field : TypeOf<SettingsRow>().As<RecordType>().fields())
            if (field.key.ends_with("Trigger"))
                if (const auto& action = *static_cast<const std::string*>(field.In(&_config.GetTables().settings));
                    action.empty() || !player.HasHappened(action))
                    _content.Fail("settings", "main", field.key, "the journey never comes to this");
        for (const PopulationRow& population : _config.populations)
            if (!player.HasHappened(population.conditionGameActionId))
                _content.Fail("entityPopulationData", population.id, "conditionGameActionId",
                              "the journey never comes to this");
        for (const DialogRow& dialog : _config.dialogs)
            if (!player.HasHappened(dialog.triggerGameActionId))
                _content.Fail("dialogs", dialog.id, "triggerGameActionId", "the journey never comes to this");
    }

    Content& _content;
    const Config& _config;
    Playthrough _play;
    std::optional<Rancher> _builder; // has built all there is
};
} // namespace

void CheckJourney(Content& content)
{
    JourneyCheck(content).Run();
}
