// Values that would stall, crash or cheat the game: what a row may hold, and what has to go with what.
#include "game/config/rows/WeaponRows.hpp"
#include "tools/check-content/Topics.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "game/config/ConfigTables.hpp"

#include <cmath>
#include <map>
#include <numeric>

namespace
{
// Runs a fixed list of checks over the loaded config tables and hands each breach to the Content
// through Fail, naming table, row and field. The config is only read, and no check stops at its
// first finding, so one run reports as much as it can. The checks share no results: Run could call
// them in another order, and just the order of the reports would change. Some rules still lean on
// each other, such as Settings and Days about the number of hard tasks, or Keys and Items about
// missing weapons.
class RowsCheck
{
public:
    // Both members are references and nothing is copied, so the content has to outlive this
    // object.
    explicit RowsCheck(Content& content) : _content(content), _config(content.GetConfig()) {}

    // A check that is not called here stays silent without a sign that it is missing, so a new one
    // needs its line in this list.
    void Run()
    {
        Keys();
        Orders();
        Settings();
        Items();
        Weapons();
        Creatures();
        Trade();
        Buildings();
        Levels();
        Pools();
        Days();
        GameActions();
        Offers();
        Dialogs();
    }

private:
    // A row for each member of the enum that the table is about, and no second one.
    enum class Wanted
    {
        Each,
        Some
    };
    // Works in two passes, first over the rows for doubled keys, then over the members of the enum
    // for gaps. The first pass runs for both kinds of Wanted; the second can report something for
    // Each alone.
    template <class Row>
    void KeysOf(const Table<Row>& table, std::string_view key, Wanted wanted)
    {
        // Find gives one row for a key, so of two rows with the same key one gets back an address
        // that is not its own and is reported. This needs the loop to go by reference: a copy of
        // the row would never have the address that Find returns.
        for (const Row& row : table)
            if (table.Find(row.*Row::Key) != &row)
                Fail(key, row.id, "", Log::Format("there is a row for {} already", NameOf(row.*Row::Key)));
        // None is told by its name and not by its value, so the template also works for enums that
        // have no such member.
        for (const auto& [member, name] : MembersOf<typename Table<Row>::Key>())
            if (wanted == Wanted::Each && name != "None" && !table.Find(member))
                Fail(key, "", "", Log::Format("there is no row for {}", name));
    }
    void Keys()
    {
        KeysOf(_config.biomes, "biome", Wanted::Each);
        KeysOf(_config.bossAreas, "adventureBossAreas", Wanted::Each);
        KeysOf(_config.buildings, "buildingSettings", Wanted::Each);
        KeysOf(_config.creatures, "nonPlayerEntitySettings", Wanted::Each);
        KeysOf(_config.items, "itemSettings", Wanted::Each);
        KeysOf(_config.horses, "horseSettings", Wanted::Each);
        KeysOf(_config.crafters, "craftersSettings", Wanted::Each);
        KeysOf(_config.offers, "offerSettings", Wanted::Each);
        KeysOf(_config.currencies, "currencySettings", Wanted::Each);
        KeysOf(_config.abstractRewards, "abstractRewardSettings", Wanted::Each);
        KeysOf(_config.vendors, "vendors", Wanted::Some);
        // Not each item is a weapon, so gaps are no failure here. Items() asks for the weapon row
        // where an item calls itself a weapon.
        KeysOf(_config.weapons, "weaponSettings", Wanted::Some);
        // The game finds these by the names of their members.
        const auto ids = [&](const auto& table, std::string_view key, auto member) {
            for (const auto& row : table)
                if (row.id != NameOf(row.*member))
                    Fail(key, row.id, "", Log::Format("has to be called {}", NameOf(row.*member)));
        };
        // The text of the id is compared with the name of the enum member in the same row, so
        // renaming a member means renaming the id with it.
        ids(_config.biomes, "biome", &BiomeRow::biomeId);
        ids(_config.buildings, "buildingSettings", &BuildingRow::buildingId);
        ids(_config.abstractRewards, "abstractRewardSettings", &AbstractRewardRow::abstractRewardId);
    }

    // Two rows at one place would change theirs with the order of the file.
    void Orders()
    {
        // Only neighbours are compared, which finds each tie as long as the table is sorted by
        // that member: 1, 2, 2 is caught, but 2, 1, 2 would pass. Starting at the second row
        // leaves empty tables and single rows alone. Three rows at one place give two failures,
        // each naming the row before it.
        const auto check = [&](const auto& table, std::string_view key, auto member) {
            for (std::size_t i = 1; i < table.size(); ++i)
                if (table[i].*member == table[i - 1].*member)
                    Fail(key, table[i].id, "", Log::Format("stands where {} does", table[i - 1].id));
        };
        check(_config.trailhandLevels, "trailhandLevel", &TrailhandLevelRow::order);
        check(_config.skillLevels, "skillsLevelsSettings", &SkillLevelRow::order);
        check(_config.horses, "horseSettings", &HorseRow::order);
        check(_config.craftingRecipes, "craftingRecipes", &CraftingRecipeRow::order);
        check(_config.journeyMissions, "journeyMissions", &JourneyMissionRow::order);
        check(_config.offers, "offerSettings", &OfferRow::order);
        check(_config.currencyPacks, "shopCurrencyPacks", &CurrencyPackRow::order);
        check(_config.shopOffers, "shopOffers", &ShopOfferRow::priority);
    }

    void Settings()
    {
        // There is one settings record and no table of them, so the failures below name the row
        // "main" themselves.
        const SettingsRow& s = _config.GetTables().settings;
        // Takes a double so that whole numbers, fractions and sizes of lists can go through the
        // same test. For a list it means that it must not be empty.
        const auto positive = [&](std::string_view field, double value) {
            if (value <= 0)
                Fail("settings", "main", field, "must be more than 0");
        };
        positive("secondsBetweenLocalAutoSaves", s.secondsBetweenLocalAutoSaves);
        positive("secondsBetweenRemoteAutoSaves", s.secondsBetweenRemoteAutoSaves);
        positive("entityLevelScaling", double(s.entityLevelScaling.size()));
        positive("adsInterstitialTriggerValue", s.adsInterstitialTriggerValue);
        positive("adsInterstitialOfflineMinutesToReduceValue", s.adsInterstitialOfflineMinutesToReduceValue);
        positive("spinnerTotalSpins", s.spinnerTotalSpins);
        positive("dailyTaskCount", s.dailyTaskCount);
        positive("multiplierMinigameArrowSpeed", s.multiplierMinigameArrowSpeed);
        positive("sheriffInteractionIdentifiers", double(s.sheriffInteractionIdentifiers.size()));
        const auto& percents = s.multiplierMinigameSegmentPercents;
        // The sum is exact because it is made of whole numbers: 20, 30 and 50 pass, 33, 33 and 33
        // make 99 and fail. An empty list makes 0 and fails too.
        if (std::accumulate(percents.begin(), percents.end(), 0) != 100)
            Fail("settings", "main", "multiplierMinigameSegmentPercents", "must make 100 together");
        // Each segment has its width in one list and its value in the other, so lists of different
        // lengths would leave a segment without one of them.
        if (s.multiplierMinigameSegmentValues.size() != percents.size())
            Fail("settings", "main", "multiplierMinigameSegmentValues", "must be as many as the widths");
        // Hard tasks are part of the daily count, not added to it: with 5 tasks of which 2 are
        // hard, Days() looks for 3 others. A larger hard amount would make that rest negative, and
        // its test for the other tasks could not fail any more.
        if (s.hardTaskAmount > s.dailyTaskCount)
            Fail("settings", "main", "hardTaskAmount", "is more than all tasks of a day");
    }

    void Items()
    {
        for (const ItemRow& item : _config.items)
        {
            // Binds the table and the row, so that the rules below name just the field and the
            // reason.
            const auto fail = [&](std::string_view field, std::string text) {
                Fail("itemSettings", item.id, field, std::move(text));
            };
            if (item.maxStackAmount <= 0)
                fail("maxStackAmount", "must be at least 1");
            if (item.hardCurrencyConversion <= 0)
                fail("hardCurrencyConversion", "must be at least 1: a missing one would cost nothing");
            // An empty list means that the item cannot be upgraded. The rules about levels below
            // then have nothing to report, except the one that demands a level of gear.
            const auto levels = _config.GetLevels(item.itemId);
            if (!levels.empty() && item.maxStackAmount > 1)
                fail("maxStackAmount", "must be 1: what can be upgraded lies alone");
            // The place in the list has to be the level itself, counted from 0. With levels 0, 1
            // and 3 the third place holds 3 instead of 2, and level 2 is reported as missing. A
            // doubled level shifts the places as well, so 0, 1, 1 is also reported as lacking
            // level 2.
            for (std::size_t i = 0; i < levels.size(); ++i)
                if (levels[i]->level != int(i))
                    fail("upgrades", Log::Format("has no level {}", i));
            // The price on a level pays for the step to the next one, so the last level is left
            // out and may cost nothing. Writing i + 1 < size instead of i < size - 1 matters for
            // an empty list, where the unsigned size would wrap around to a huge number.
            for (std::size_t i = 0; i + 1 < levels.size(); ++i)
                if (levels[i]->currencyPrice.amount <= 0)
                    Fail("upgradeableItemSettings", levels[i]->id, "currencyPrice", "the next level costs nothing");
            // Materials and consumables may go without levels. For a consumable the next rule asks
            // for its own row instead.
            if (item.itemType != ItemType::Material && item.itemType != ItemType::Consumable && levels.empty())
                fail("upgrades", "gear needs a level 0 with what it does");
            if (item.itemType == ItemType::Consumable && !_config.FindConsumable(item.itemId))
                fail("itemType", "no row of consumableSettings says what it does");
            // This closes the gap that Keys() leaves open by asking for just some of the weapon
            // rows.
            if (item.itemSpecificType == ItemSpecificType::Weapon && !_config.weapons.Find(item.itemId))
                fail("itemSpecificType", "no row of weaponSettings says how it attacks");
        }
    }

    void Weapons()
    {
        for (const WeaponRow& weapon : _config.weapons)
        {
            const auto fail = [&](std::string_view field, std::string text) {
                Fail("weaponSettings", weapon.id, field, std::move(text));
            };
            if (weapon.cooldownTime <= 0)
                fail("cooldownTime", "must be more than 0");
            // A magazine of 0 or less needs no reload time, so the time is tested only where there
            // is something to refill.
            if (weapon.rangeMagazineSize > 0 && weapon.rangeReloadTime <= 0)
                fail("rangeReloadTime", "must be more than 0");
            if (weapon.isMultistrike && weapon.multistrikeTargets < 1)
                fail("multistrikeTargets", "must be at least 1");
            // The product is below 1 as soon as either factor is 0: 3 bursts of 0 projectiles
            // shoot as little as 0 bursts of 3. Weapons of other types may leave both at 0.
            if (weapon.weaponType == WeaponType::Range && weapon.rangeBursts * weapon.rangeProjectilesPerBurst < 1)
                fail("rangeBursts", "shoots nothing");
        }
    }

    void Creatures()
    {
        for (const CreatureRow& creature : _config.creatures)
        {
            const auto fail = [&](std::string_view field, std::string text) {
                Fail("nonPlayerEntitySettings", creature.id, field, std::move(text));
            };
            if (creature.healthMax <= 0)
                fail("healthMax", "must be more than 0");
            // Other creatures may have an empty collectReward; for cattle it is what the delivery
            // pays.
            if (creature.entityType == EntityType::Cattle && creature.collectReward.amount <= 0)
                fail("collectReward", "pays nothing when delivered");
            // All projectiles of an attack share its damage, so 10 damage over 2 bursts of 3
            // leaves more than 1 for each of the 6, while 5 damage would leave less than 1 and
            // fails. No projectiles at all fail too, as the damage would reach nobody. A creature
            // without ranged damage is not asked.
            const int shots = creature.rangeBursts * creature.rangeProjectilesPerBurst;
            if (creature.rangeAttackDamage > 0 && (shots < 1 || creature.rangeAttackDamage < shots))
                fail("rangeAttackDamage", Log::Format("is shared by {} projectiles", shots));
        }
        for (const PopulationRow& population : _config.populations)
        {
            if (population.spawnChanceWeight <= 0)
                Fail("entityPopulationData", population.id, "spawnChanceWeight", "never comes");
            // Equal bounds are fine and mean a single level.
            if (population.minLevel > population.maxLevel)
                Fail("entityPopulationData", population.id, "minLevel", "is above maxLevel");
        }
    }

    // Nobody gets rich by buying, crafting and selling alone.
    void Trade()
    {
        std::map<ItemId, double> cost; // of what can be bought, or made of it
        // Keeps the lowest price for an item and tells whether this one changed anything. With 10
        // known, an offer of 8 is stored and gives true, since the old 10 is more than 8; an offer
        // of 12 leaves 10 in place and gives false. The loop over the recipes below ends by this
        // answer.
        const auto offer = [&](ItemId item, double price) {
            const auto [known, isNew] = cost.try_emplace(item, price);
            return isNew || std::exchange(known->second, std::min(known->second, price)) > price;
        };
        // The prices of the vendors are the starting points from which the costs of crafted items
        // are derived. Items without a row are passed over, as they have no price to start from.
        for (const VendorRow& vendor : _config.vendors)
            for (const ItemId item : vendor.itemIds)
                if (const ItemRow* row = _config.items.Find(item))
                    offer(item, double(vendor.GetPrice(row->price).amount));
        // Repeats until a whole round makes nothing new or cheaper, because a recipe may stand
        // before the one that makes its ingredient. Say ore costs 2, a bar takes 3 ore and a tool
        // takes 2 bars, with the tool listed first: round one prices the bar at 6, round two the
        // tool at 12, and round three changes nothing and ends it. The exchange clears the flag at
        // the start of each round.
        for (bool isMore = true; std::exchange(isMore, false);)
            for (const CraftingRecipeRow& recipe : _config.craftingRecipes)
            {
                double sum = 0;
                // The 1e12 marks an ingredient whose cost is not known yet, and one of them is
                // enough to lift the sum over the limit and put the recipe off to a later round.
                // Asking contains() first matters: the brackets alone would insert the item at a
                // cost of 0 and make it look free.
                for (const ItemAmount& part : recipe.ingredients)
                    sum += cost.contains(part.itemId) ? cost[part.itemId] * part.amount : 1e12;
                if (sum < 1e12)
                    isMore |= offer(recipe.itemId, sum);
            }
        // What can be neither bought nor made is not in the map and may sell for anything. Equal
        // amounts pass: an item that costs 6 may sell for 6, but not for 7.
        for (const auto& [item, price] : cost)
            if (const ItemRow* row = _config.items.Find(item); row && price < double(row->price.amount))
                Fail("itemSettings", row->id, "price",
                     Log::Format("sells for more than it takes to buy or make: {}", price));
        for (const CurrencyRow& currency : _config.currencies)
            if (currency.hardCurrencyConversion <= 0)
                Fail("currencySettings", currency.id, "hardCurrencyConversion",
                     "must be at least 1: what is lacking of it could not be bought");
    }

    void Buildings()
    {
        for (const BuildingRow& building : _config.buildings)
        {
            // The rules below take the list as sorted by level, since they treat its last entry as
            // the highest.
            const auto levels = _config.GetLevels(building.buildingId);
            if (levels.empty())
                Fail("buildingSettings", building.id, "", "has no levels in buildingUpgradesSettings");
            for (const BuildingUpgradeRow* level : levels)
            {
                const auto fail = [&](std::string_view field, std::string text) {
                    Fail("buildingUpgradesSettings", level->id, field, std::move(text));
                };
                const bool isLast = level == levels.back();
                // Looks for the level by its number and not at the next place in the list, so that
                // a doubled level does not hide or fake a gap. With 1, 2, 4 it is level 2 that is
                // reported.
                if (!isLast && !_config.FindLevel(building.buildingId, level->buildingLevel + 1))
                    fail("buildingLevel", "the next level is missing");
                // The same comparison of addresses as in KeysOf: of two rows for one level, the
                // one that the lookup does not return is reported.
                if (_config.FindLevel(building.buildingId, level->buildingLevel) != level)
                    fail("buildingLevel", "is there twice");
                // Wrong in two ways, hence the two texts. A last level that still asks for
                // something promises a step that does not exist, and an earlier one that asks for
                // nothing counts as the top and hides the levels behind it.
                if (level->IsTopLevel() != isLast)
                    fail("levelLock",
                         isLast ? "is the last level, but asks for something" : "is open and asks for nothing");
                // A limit for earnings needs a currency in which they are paid; buildings that
                // earn nothing keep the limit at 0.
                if (level->currencyPassiveFarmingMax > 0 && building.currencyPassiveFarming == Currency::None)
                    fail("currencyPassiveFarmingMax", "the building earns no currency");
            }
        }
    }

    void Levels()
    {
        if (_config.trailhandLevels.size() < 2)
            Fail("trailhandLevel", "", "", "must have at least two levels");
        // Goes the way back from the crafter to the hero levels: at least one of them must have
        // the crafter's unlockableId among its rewards.
        for (const CrafterRow& crafter : _config.crafters)
            if (std::ranges::none_of(_config.trailhandLevels, [&](const TrailhandLevelRow& level) {
                    return std::ranges::count(level.unlockableRewards, crafter.unlockableId) > 0;
                }))
                Fail("craftersSettings", crafter.id, "unlockableId", "no hero level unlocks it");
        // Skills are taken from the enum and not from the table, since a skill without levels has
        // no row there to start from. That is also why the failure names no row.
        for (const auto& [skill, name] : MembersOf<SkillId>())
            if (skill != SkillId::None && _config.GetLevels(skill).empty())
                Fail("skillsLevelsSettings", "", "", Log::Format("there are no levels of {}", name));
    }

    void Pools()
    {
        // Single entries may weigh 0 as long as the sum is above it: weights 0 and 5 pass, 0 and 0
        // fail. An empty list sums to 0 and fails the same way.
        const auto check = [&](const auto& table, std::string_view key, std::string_view field, auto member) {
            for (const auto& row : table)
                if (std::accumulate((row.*member).begin(), (row.*member).end(), 0,
                                    [](int sum, const auto& entry) { return sum + entry.dropWeight; }) <= 0)
                    Fail(key, row.id, field, "nothing can be drawn from it");
        };
        check(_config.lootPools, "weightedLootPools", "weightedLootItems", &LootPoolRow::weightedLootItems);
        check(_config.currencyPools, "weightedCurrencyAmountPools", "weightedCurrencyAmount",
              &CurrencyPoolRow::weightedCurrencyAmount);
        // A wheel whose pool is not among the currency pools is reported here; whether that pool
        // can give anything is covered by the sum of its weights above.
        for (const LuckySpinnerRow& wheel : _config.luckySpinners)
            if (!_config.currencyPools.Find(wheel.weightedCurrencyAmountPool))
                Fail("luckySpinnersSettings", wheel.id, "weightedCurrencyAmountPool", "a wheel needs money on it");
        check(_config.abstractRewardPools, "weightedAbstractRewardPools", "weightedAbstractRewardAmounts",
              &AbstractRewardPoolRow::weightedAbstractRewardAmounts);
    }

    // Every hero level has enough tasks for a day, and a road for their points.
    void Days()
    {
        const SettingsRow& settings = _config.GetTables().settings;
        // Makes a test for one hero level that fits tasks and milestones alike, as both have the
        // two bounds. Both bounds belong to the range, and a maxXpLevel of 0 or less means no
        // upper end: from 5 to 0 fits level 5 and all above, from 5 to 8 ends with 8.
        const auto isFor = [](int level) {
            return [level](const auto& row) {
                return row.minXpLevel <= level && (row.maxXpLevel <= 0 || row.maxXpLevel >= level);
            };
        };
        // Levels are looked at from the lowest one at which a hard task appears, so earlier levels
        // are not asked for tasks or a road. Starting from the number of levels means that without
        // hard tasks just the highest level is tested.
        int first = int(_config.trailhandLevels.size());
        for (const DailyTaskRow& task : _config.dailyTasks)
            if (task.isHard)
                first = std::min(first, task.minXpLevel);
        for (int level = first; level <= int(_config.trailhandLevels.size()); ++level)
        {
            const auto hard = std::ranges::count_if(
                _config.dailyTasks, [&](const DailyTaskRow& task) { return task.isHard && isFor(level)(task); });
            const auto all = std::ranges::count_if(_config.dailyTasks, isFor(level));
            // Hard tasks and the others are counted apart, because a surplus of one kind cannot
            // fill a lack of the other. With 5 tasks a day, 2 of them hard, a level with 6 tasks
            // of which 1 is hard fails although 6 would be enough in number.
            if (hard < settings.hardTaskAmount || all - hard < settings.dailyTaskCount - settings.hardTaskAmount)
                Fail("dailyTaskSettings", "", "",
                     Log::Format("hero level {} has {} tasks, {} of them hard", level, all, hard));
            if (std::ranges::none_of(_config.rewardRoadMilestones, isFor(level)))
                Fail("dailyTaskRewardRoadMilestoneSettings", "", "",
                     Log::Format("there is no road for hero level {}", level));
        }
        for (const DailyTaskRow& task : _config.dailyTasks)
        {
            if (task.trackValue <= 0)
                Fail("dailyTaskSettings", task.id, "trackValue", "must be at least 1");
            if (task.difficultyWeight <= 0)
                Fail("dailyTaskSettings", task.id, "difficultyWeight", "must be at least 1");
        }
    }

    // Only the first filter counts, and each type knows few of them.
    void GameActions()
    {
        using Type = GameActionType;
        // The names are the keys of the fields in GameActionRow, as they are compared with
        // field.key below. A type that is not listed knows no filter, so a filter that is filled
        // in for it is reported. A new type with a filter needs its line here.
        const std::map<Type, std::set<std::string_view>> filters = {
            {Type::TutorialStepCompleted, {"tutorialStepId"}},
            {Type::JourneyMissionCompleted, {"journeyMissionId"}},
            {Type::LevelLoaded, {"levelName"}},
            {Type::GameActionTriggerEnter, {"gameActionTriggerId"}},
            {Type::DialogFinished, {"dialogId"}},
            {Type::BuildingUpgraded, {"buildingIds"}},
            {Type::BossDefeated, {"nonPlayerEntityIds"}},
            {Type::KilledByEnemy, {"nonPlayerEntityIds"}},
            {Type::CattleCaught, {"nonPlayerEntityIds"}},
            {Type::EnemyKilled, {"nonPlayerEntityIds", "entityTypeId"}},
            {Type::ItemCrafted, {"itemIds"}},
            {Type::ItemAddedToSaddlebag, {"itemIds"}},
            {Type::MaterialGathered, {"itemIds"}},
            {Type::ItemUpgraded, {"itemType"}},
            {Type::ChestOpened, {"chestTypeId"}},
            {Type::SkillUpgraded, {"skillId", "skillPopupTabId"}},
            {Type::CurrencyEarned, {"currencyId"}},
            {Type::CaveDefeated, {"caveId"}},
            {Type::AbstractRewardAcquired, {"abstractRewardId"}},
            {Type::PurchaseCompleted, {"purchaseId"}},
            {Type::StatusEffectThresholdReached, {"statusEffect"}},
        };
        for (const GameActionRow& action : _config.gameActions)
        {
            const auto fail = [&](std::string_view field, std::string text) {
                Fail("gameActionsSettings", action.id, field, std::move(text));
            };
            const auto known = filters.find(action.type);
            int used = 0;
            // Goes over the fields of the record by their description, so a new list or text in
            // GameActionRow counts as a filter without a change here. The id is a text as well and
            // has to be left out by name. Numbers such as value are no filters, which IsFilled
            // sees to.
            for (const Field& field : TypeOf<GameActionRow>().As<RecordType>().fields())
                if (field.key != "id" && IsFilled(*field.type, field.In(&action)))
                {
                    // Counts the filled filters in the order of the fields. An EnemyKilled with
                    // both nonPlayerEntityIds and entityTypeId may use either, yet the one that
                    // comes second is reported. A field can fail this rule and the next one
                    // together.
                    if (++used > 1)
                        fail(field.key, "is ignored: there is another filter before it");
                    if (known == filters.end() || !known->second.contains(field.key))
                        fail(field.key, Log::Format("never fits a {}", NameOf(action.type)));
                }
            if (action.type == Type::None)
                fail("type", "never happens");
            if (action.type == Type::TimePassed && action.value <= 0)
                fail("value", "must be at least a second");
        }
    }
    // One that comes back after its rest waits for a deed, as it did the first time.
    void Offers()
    {
        // An action can count again if it asks for no value or if its value may be exceeded; one
        // that waits for an exact value is met once. An id without a row counts as not happening
        // again.
        const auto happensAgain = [this](const std::string& id) {
            const GameActionRow* const action = _config.gameActions.Find(id);
            return action && (action->value == 0 || action->valueCanBeHigher);
        };
        // Concerns offers that have both a rest and deeds to wait for. One deed that can happen
        // again is enough, so a mix with single ones passes.
        for (const ShopOfferRow& offer : _config.shopOffers)
            if (const auto& deeds = offer.activateGameActionTriggers;
                offer.cooldownDuration > 0 && !deeds.empty() && std::ranges::none_of(deeds, happensAgain))
                Fail("shopOffers", offer.id, "activateGameActionTriggers",
                     "never comes back from its rest: each of them happens once");
    }
    // The pointer carries no type, so the kind has to be asked before the cast, and value must
    // point to a field of just that type. Kinds other than lists and texts count as not filled,
    // whatever they hold.
    static bool IsFilled(const ValueType& type, const void* value)
    {
        if (type.kind == ValueKind::List)
            return type.As<ListType>().count(value) > 0;
        return type.kind == ValueKind::Text && !static_cast<const std::string*>(value)->empty();
    }

    void Dialogs()
    {
        // From the action to the first dialog that it opens. emplace leaves an existing entry
        // alone, so if three dialogs share an action, the second and the third are both reported
        // against the first.
        std::map<std::string, std::string> openers;
        for (const DialogRow& dialog : _config.dialogs)
            if (const auto [first, isNew] = openers.emplace(dialog.triggerGameActionId, dialog.id); !isNew)
                Fail("dialogs", dialog.id, "triggerGameActionId", Log::Format("opens {} already", first->second));
    }

    // Row and field may be empty, which the checks use when the fault lies with the table as a
    // whole and no single row can be named.
    void Fail(std::string_view table, const std::string& row, std::string_view field, std::string text)
    {
        _content.Fail(table, row, field, std::move(text));
    }

    Content& _content;
    const Config& _config;
};
} // namespace

void CheckRows(Content& content)
{
    RowsCheck(content).Run();
}
