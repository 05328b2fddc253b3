/*
 * Simulates a player by arithmetic: every deed is turned into seconds, and its yield is booked as
 * money, items and experience. Needs call each other, as building asks for items, items for
 * crafting or buying, and buying for earning, until something can be done at once with what is
 * open. All time goes through Pass, which also brings in the income of the ranch and ends any loop
 * that gets nowhere. Loot is reckoned by chance, so stocks can hold fractions and comparisons
 * leave a small tolerance. StuckError reports that a need has no way to be met.
 */
#include "tools/rows/Rancher.hpp"

#include "engine/base/Hold.hpp"
#include "engine/base/Log.hpp"
#include "game/config/ConfigTables.hpp"
#include "game/config/rows/WeaponRows.hpp"
#include "game/playerdata/items/ItemInfo.hpp"

#include <cmath>

namespace
{
// People look around, miss and take a wrong turn; in the first minutes more than later.
constexpr double Dawdling = 1.35, FirstDawdling = 1.5, FirstMinutes = 600;
// One hour of play is a day of the calendar.
constexpr double Day = 3600;
// Nobody plays for so long: whatever asks for it has no way to its end.
constexpr double TooLong = 100 * Day;

// Distances in world units, times in seconds.
constexpr double FirstPasture = 14, Pasture = 45, FarPasture = 60;
constexpr double BetweenAnimals = 7, Aim = 0.65, Throw = 0.4, Turn = 1.2;
constexpr double BetweenSources = 6, Blow = 0.75, PickUp = 2.2;
// HitsGiven and HitsTaken are the shares of blows that land, ToHeal the seconds for a full health
// bar.
constexpr double ToNextFoe = 9, ToHeal = 20, HitsTaken = 0.45, HitsGiven = 0.75;
constexpr double CaveTime = 150, CaveFoes = 14, ChestTime = 25, TravelTime = 40, WalkHome = 12, Menu = 6;
constexpr double ShortWait = 20, LongWait = 600; // between them one works on; what takes longer runs while away
} // namespace

Rancher::Rancher(const Config& config) : hero(config), _config(config), _places(config) {}

// --- time and places

void Rancher::Pass(double seconds)
{
    // The factor is chosen by the time at which the step starts: 40 seconds become 60 at the
    // beginning and 54 later on.
    seconds *= time < FirstMinutes ? FirstDawdling : Dawdling;
    time += seconds;
    spent[_purpose] += seconds;
    // Written as a negation so that a time that is not a number is caught as well, since each
    // comparison with it is false.
    if (!(time < TooLong)) // nor endless, as a fight without any damage is
        throw StuckError("it takes for ever");
    for (const BuildingRow& building : _config.buildings)
        if (const auto* level = _config.FindLevel(building.buildingId, hero.GetBuilding(building.buildingId)))
        {
            const double income = level->currencyPassiveFarmingIncomePerMinute * seconds / 60;
            hero.money[building.currencyPassiveFarming] += income;
            earnedByRanch += building.currencyPassiveFarming == Currency::Coins ? income : 0;
        }
    // One long step can cross several days, and each of them has to be booked. Sleep adds no time
    // itself; it counts up _days, which ends the loop.
    while (time > (_days + 1) * Day)
        Sleep();
}

// The ranch fills its stores, and the day's tasks are done.
void Rancher::Sleep()
{
    // Full stores are added on top of the income that Pass books by the minute.
    ++_days;
    for (const BuildingRow& building : _config.buildings)
        if (const auto* level = _config.FindLevel(building.buildingId, hero.GetBuilding(building.buildingId)))
        {
            hero.money[building.currencyPassiveFarming] += level->currencyPassiveFarmingMax;
            earnedByRanch += building.currencyPassiveFarming == Currency::Coins ? level->currencyPassiveFarmingMax : 0;
        }
    hero.money[Currency::HardCurrency] += double(_config.homeSettings.gemPassiveFarmingMax);

    if (!HasHappened(_config.featureSettings.unlockDailyTasksTrigger))
        return;
    std::set<std::string> roads;
    const int now = hero.GetLevel();
    // A milestone without an upper level stays valid for good. The set keeps each road once,
    // however many of its milestones fit the level.
    for (const RewardRoadMilestoneRow& stone : _config.rewardRoadMilestones)
        if (stone.minXpLevel <= now && (stone.maxXpLevel <= 0 || stone.maxXpLevel >= now))
            roads.insert(stone.rewardRoadId);
    for (const std::string& road : roads)
        for (const RewardRoadMilestoneRow* stone : _config.GetRewardRoad(road))
        {
            // All fitting roads are averaged: with four of them a quarter of each reward is
            // booked, so items may come in fractions.
            const double share = 1 / double(roads.size());
            hero.items[stone->rewardItemAmount.itemId] += stone->rewardItemAmount.amount * share;
            hero.extras[stone->rewardAbstractAmount.abstractRewardId] +=
                double(stone->rewardAbstractAmount.amount) * share;
            const CurrencyAmount money = stone->GetMoney(now);
            hero.money[money.currency] += double(money.amount) * share;
        }
}

bool Rancher::IsOpen(int zone) const
{
    if (zone / Places::ZonesOfCountry > _country)
        return false;
    // Every barrier back to the start of the country has to be repaired. Zone 5 asks for those of
    // 5 and 4 and stops at 3, which has none.
    for (int gate = zone; gate % Places::ZonesOfCountry > 0; --gate)
        if (hero.GetBuilding(Places::GetBarrier(gate)) < 1)
            return false;
    return true;
}

bool Rancher::IsThere(NonPlayerEntityId creature) const
{
    const Places::Home* const home = _places.Find(creature);
    // Creatures without a home, such as those of caves, are never there, so neither Hunt nor Rope
    // can reach them. The check for a home also has to come first, as the others read it.
    return home && IsOpen(home->zone) && HasHappened(home->population->conditionGameActionId);
}

bool Rancher::HasHappened(const std::string& gameAction) const
{
    const GameActionRow* const action = _config.gameActions.Find(gameAction);
    // No condition at all counts as fulfilled, but a name that the table lacks never does.
    if (!action)
        return gameAction.empty();
    switch (action->type)
    {
    case GameActionType::JourneyMissionCompleted:
        return missionsDone.contains(action->journeyMissionId);
    case GameActionType::BuildingUpgraded:
        return std::ranges::any_of(action->buildingIds, [&](const std::string& name) {
            const BuildingId building = FromName<BuildingId>(name).value_or(BuildingId::None);
            // Upgrades are counted from the first level the building has: if that is 1, a value of
            // 2 asks for level 3. A value of 0 still asks for one upgrade.
            const auto levels = _config.GetLevels(building);
            return !levels.empty() &&
                   hero.GetBuilding(building) - levels.front()->buildingLevel >= std::max(1, action->value);
        });
    case GameActionType::LevelLoaded:
        // All countries up to the farthest one reached count as loaded.
        return std::ranges::any_of(std::span(Places::Countries).first(std::size_t(_country + 1)),
                                   [&](BiomeId country) { return action->levelName.starts_with(NameOf(country)); });
    case GameActionType::BossDefeated:
        return std::ranges::any_of(action->nonPlayerEntityIds, [&](const std::string& name) {
            return beaten.contains(FromName<NonPlayerEntityId>(name).value_or(NonPlayerEntityId::None));
        });
    default:
        // Kinds of action that are not simulated count as done, so that they hold nothing up.
        return true;
    }
}

void Rancher::Travel(BiomeId country)
{
    const auto place = std::ranges::find(Places::Countries, country);
    // _country is the farthest country reached, not the present one, so going back closes nothing.
    _country = std::max(_country, int(place - std::begin(Places::Countries)));
    Pass(TravelTime);
}

// --- animals and fights

std::optional<Rancher::Trip> Rancher::PlanTrip(const CreatureRow& creature, double wanted) const
{
    if (creature.entityType != EntityType::Cattle || !IsThere(creature.nonPlayerEntityId))
        return std::nullopt;
    const TrailhandSettingsRow& base = _config.trailhandSettings;
    const double luck = base.lassoRandomExtraPower;
    // The share of random extras from 0 to luck that lift the lasso to the resistance. With power
    // 10, luck 4 and resistance 12 the extras 2, 3 and 4 will do, so the chance is 3 / 5.
    const double chance =
        std::clamp((hero.GetLassoPower() + luck - creature.lassoResistance + 1) / (luck + 1), 0.0, 1.0);
    if (chance <= 0)
        return std::nullopt;

    // The last animal may overload him, so the count is rounded up: capacity 100 and weight 30
    // give 4. The small deduction keeps an exact 3 from becoming 4 by a rounding error.
    const auto load = [&](double capacity) {
        return std::max(1.0, std::ceil(capacity / creature.dragWeight - 1e-6));
    };
    const double own = load(hero.GetDragCapacity());
    double count = own;
    if (HasHappened(_config.featureSettings.unlockMuleTrigger))
        count += load(_config.mountSettings.muleDragCapacityBase * hero.GetMuleDragCapacityMultiplier());
    // The limit may be a fraction, as may the count. Callers that pass 1000 just want a full load.
    count = std::min(count, wanted);

    const double speed = hero.GetRidingSpeed();
    // The first 150 seconds are spent close to home; later the way depends on whether the zone
    // lies behind a barrier.
    const double way = time < FirstMinutes / 4                                                   ? FirstPasture
                       : _places.Find(creature.nonPlayerEntityId)->zone % Places::ZonesOfCountry ? FarPasture
                                                                                                 : Pasture;
    // Only his own animals slow him, not those of the mule. With a penalty of 0.1 three of them
    // leave 0.7 of the speed, unless the minimum is higher.
    const double laden =
        std::max(double(base.minNormalizedSpeed), 1 - std::min(count, own) * creature.normalizedSpeedDragPenalty);
    // Dividing by the chance counts the failed throws: at 0.5 each animal takes two tries on
    // average.
    const double each = (Aim + Throw + creature.timeToCatch * hero.GetLassoingSpeedMultiplier()) / chance +
                        BetweenAnimals / speed + Turn;
    return Trip{&creature, count, (way / speed + count * each + way / (speed * laden)) * 1.25};
}

double Rancher::Rope(std::span<const NonPlayerEntityId> kinds, double wanted)
{
    // One trip is made, for the single kind that pays best. The result is the number of animals
    // brought home; 0 means that no trip was possible and no time has passed, which callers use to
    // tell that they are stuck.
    std::optional<Trip> best;
    for (const NonPlayerEntityId kind : kinds)
        if (const CreatureRow* creature = _config.creatures.Find(kind))
            if (const auto trip = PlanTrip(*creature, wanted); trip && (!best || trip->GetPay() > best->GetPay()))
                best = trip;
    if (!best)
        return 0;
    Pass(best->seconds);
    const double pay = double(best->creature->collectReward.amount) * best->count;
    hero.money[best->creature->collectReward.currency] += pay;
    if (best->creature->collectReward.currency == Currency::Coins)
    {
        // Roping is part of what is earned by hand, so the same pay goes into both sums.
        earnedByHand += pay;
        earnedByRoping += pay;
    }
    hero.GainExperience(best->creature->experienceReward * best->count);
    hero.TakeLoot(best->creature->lootSettings, best->count);
    return best->count;
}

void Rancher::Fight(NonPlayerEntityId kind)
{
    // Whether the foe can be met is not checked here; Hunt does that first, while a boss comes
    // straight from its mission.
    const CreatureRow* const creature = _config.creatures.Find(kind);
    const WeaponRow* const weapon = _config.weapons.Find(hero.gear.Get(ItemSpecificType::Weapon).itemId);
    if (!creature)
        throw StuckError(Log::Format("there is no {}", NameOf(kind)));
    if (!weapon)
        throw StuckError(Log::Format("a fight with {} needs a weapon", NameOf(kind)));

    const Places::Home* const home = _places.Find(kind);
    // Foes with a home are scaled to the middle of their level range, those without to level 0.
    const double scale =
        _config.GetCreatureScale(home ? (home->population->minLevel + home->population->maxLevel) / 2 : 0);
    const int shots = std::max(1, weapon->rangeMagazineSize);
    const double reload = weapon->rangeMagazineSize > 0 ? weapon->rangeReloadTime : weapon->cooldownTime;
    // The mean time per shot, reloading included: six shots with a cooldown of 0.5 and a reload of
    // 2 take (0.5 * 5 + 2) / 6 = 0.75 seconds. Without a magazine it is just the cooldown.
    const double blow = (weapon->cooldownTime * (shots - 1) + reload) / shots;
    const double damage = hero.GetAttackDamage() * (1 + hero.GetCriticalChance() / 100);
    const double cooldown =
        creature->rangeAttackCooldown > 0 ? creature->rangeAttackCooldown : creature->attackCooldown;

    Fought& fought = foes[kind];
    // With 300 health after scaling and 40 damage a second it takes 7.5 seconds, or 10 when a
    // quarter of the blows miss.
    fought.seconds = creature->healthMax * scale / (damage / blow) / HitsGiven;
    // The result is a share of the hero's full health and may exceed 1. He never dies of it;
    // losing more only costs more time for healing.
    fought.damage = std::max(creature->attackDamage, creature->rangeAttackDamage) * scale / std::max(cooldown, 0.1) *
                    HitsTaken * fought.seconds / hero.GetHealthMax();
    Pass((fought.seconds + ToNextFoe + fought.damage * ToHeal) * 1.2);
    hero.GainExperience(creature->experienceReward);
    hero.TakeLoot(creature->lootSettings, 1);
    // Conditions that wait for a fallen boss look here.
    beaten.insert(kind);
}

void Rancher::Hunt(NonPlayerEntityId kind)
{
    if (!IsThere(kind))
        throw StuckError(Log::Format("{} cannot be met yet", NameOf(kind)));
    Fight(kind);
}

// The strongest that falls fast.
void Rancher::HuntSomething()
{
    const CreatureRow* best = nullptr;
    const double damage = std::max(1, hero.GetAttackDamage());
    // Those that fall in fewer than nine blows at their lowest level are considered, and the one
    // with the most experience wins. IsThere has made sure of a home before its population is
    // read.
    for (const CreatureRow& creature : _config.creatures)
        if (creature.entityType != EntityType::Cattle && IsThere(creature.nonPlayerEntityId))
            if (creature.healthMax *
                        _config.GetCreatureScale(_places.Find(creature.nonPlayerEntityId)->population->minLevel) /
                        damage <
                    9 &&
                (!best || creature.experienceReward > best->experienceReward))
                best = &creature;
    if (best)
        Fight(best->nonPlayerEntityId);
    else
        Earn(Currency::Coins);
}

void Rancher::ClearCave()
{
    // Both lists are indexed by _country and have to keep the order of Places::Countries.
    constexpr NonPlayerEntityId vermin[] = {NonPlayerEntityId::Spider, NonPlayerEntityId::Tardigrade,
                                            NonPlayerEntityId::Scorpion, NonPlayerEntityId::Mosquito};
    constexpr NonPlayerEntityId queens[] = {NonPlayerEntityId::SpiderBig, NonPlayerEntityId::TardigradeBig,
                                            NonPlayerEntityId::ScorpionBig, NonPlayerEntityId::MosquitoBig};
    // A cave costs a flat time and needs no weapon. Its foes are not fought one by one, so they
    // enter neither foes nor beaten.
    Pass(CaveTime);
    const auto beat = [&](NonPlayerEntityId kind, double count) {
        const CreatureRow* const creature = _config.creatures.Find(kind);
        hero.GainExperience(creature->experienceReward * count);
        hero.TakeLoot(creature->lootSettings, count);
    };
    beat(vermin[_country], CaveFoes);
    beat(queens[_country], 1);

    const std::string chest = "CaveChest_" + std::string(NameOf(Places::Countries[_country]));
    if (const LuckySpinnerRow* wheel = _config.luckySpinners.Find(chest))
        hero.TurnWheel(*wheel);
}

void Rancher::OpenChest()
{
    // The chest is that of the farthest country reached.
    const auto chest = _config.chests.Find(std::string(NameOf(Places::Countries[_country])) + "_HalfBuried");
    if (!chest)
        throw StuckError("there are no buried chests");
    Pass(ChestTime);
    const auto [currency, amount] = chest->GetReward(hero.GetLevel(), hero.GetChestRewardMultiplier());
    hero.money[currency] += double(amount);
    earnedByHand += currency == Currency::Coins ? double(amount) : 0;
    hero.TakeLoot(chest->lootSettings, chest->lootChance);
}

// --- things

double Rancher::ChanceOf(const LootRow& loot, ItemId item) const
{
    // Entries of the same item add up, so the sum is an expected number of drops and can exceed 1.
    // Weighted pools are left out: an item found only there has a chance of 0.
    double chance = 0;
    for (const LootItem& entry : loot.lootItems)
        if (entry.itemId == item)
            chance += entry.dropChance / 100.0;
    return chance;
}

void Rancher::Get(ItemId item, double amount)
{
    if (!_config.items.Find(item))
        throw StuckError(Log::Format("there is no {}", NameOf(item)));
    const Purpose purpose(*this, NameOf(item));
    // Each round takes the first way that works: gathering, buying, crafting, then loot. A round
    // may bring less than needed, or even nothing, so the stock is looked at again each time.
    // Nothing is used up here; that is left to the caller.
    while (hero.items[item] < amount - 1e-6)
    {
        if (Gather(item) || Buy(item, amount - hero.items[item]))
            continue;
        if (_config.FindRecipe(item))
            Craft(item, int(std::ceil(amount - hero.items[item] - 1e-6)));
        else if (!Loot(item))
            throw StuckError(Log::Format("nothing gives {} yet", NameOf(item)));
    }
}

bool Rancher::Gather(ItemId item)
{
    for (const ItemSourceRow& source : _config.itemSources)
    {
        const LootRow* const loot = _config.loot.Find(source.lootSettings);
        // The first source in the table that will do is taken, not the best. One that drops the
        // item less than 0.3 times on average is passed over, which leaves the item to the other
        // ways.
        if (!loot || ChanceOf(*loot, item) < 0.3 || !IsOpen(_places.ZoneOf(source)) ||
            !hero.gear.Contains(source.gatherToolType))
            continue;
        const int power = source.gatherToolType == ItemSpecificType::Axe    ? hero.GetAxePower()
                          : source.gatherToolType == ItemSpecificType::Pick ? hero.GetPickPower()
                                                                            : hero.GetHandPower();
        // A source with 100 health and a power of 30 takes 4 blows. Power counts as at least 1, so
        // the division holds.
        const double blows = std::ceil(source.sourceHealth / std::max(1.0, double(power)));
        Pass((blows * Blow / hero.GetGatheringSpeedMultiplier() + PickUp + BetweenSources / hero.GetRidingSpeed()) *
             1.2);
        hero.GainExperience(source.experienceReward);
        hero.TakeLoot(source.lootSettings, 1);
        // True tells that a source was worked, not that the item is there now.
        return true;
    }
    return false;
}

bool Rancher::Buy(ItemId item, double amount)
{
    const ItemRow* const row = _config.items.Find(item);
    // A refusal costs neither time nor money, so Get can go on to the next way.
    if (!HasHappened(_config.featureSettings.openTownGateTrigger) || hero.GetLevel() < row->levelLock.level)
        return false;
    for (const VendorRow& vendor : _config.vendors)
        if (std::ranges::count(vendor.itemIds, item))
        {
            // Fractions are rounded up to whole pieces, and Pay may first have to work a long time
            // for the price.
            const int count = int(std::ceil(amount));
            const CurrencyAmount price = vendor.GetPrice(row->price);
            Pay({price.currency, price.amount * count});
            hero.items[item] += count;
            Pass(Menu);
            return true;
        }
    return false;
}

bool Rancher::Loot(ItemId item)
{
    const CreatureRow* prey = nullptr;
    double best = 0;
    for (const CreatureRow& creature : _config.creatures)
    {
        const LootRow* const loot = _config.loot.Find(creature.lootSettings);
        const double chance = loot ? ChanceOf(*loot, item) : 0;
        if (chance <= 0 || !IsThere(creature.nonPlayerEntityId))
            continue;
        const auto trip = PlanTrip(creature, 1000);
        // Cattle are rated by drops per second of the trip, other creatures by drops per point of
        // health.
        const double rate = trip ? chance * trip->count / trip->seconds : chance / creature.healthMax;
        if ((trip || creature.entityType != EntityType::Cattle) && rate > best)
            best = rate, prey = &creature;
    }
    if (prey && prey->entityType == EntityType::Cattle)
        Rope({{prey->nonPlayerEntityId}}, 1000);
    else if (prey)
        Fight(prey->nonPlayerEntityId);
    else
    {
        // A cave is the last resort. It counts only if the stock grew, as otherwise Get would send
        // him there for ever.
        const double before = hero.items[item];
        ClearCave();
        return hero.items[item] > before;
    }
    return true;
}

void Rancher::Craft(ItemId item, int amount)
{
    const CraftingRecipeRow* const recipe = _config.FindRecipe(item);
    if (!recipe)
        throw StuckError(Log::Format("nobody makes {}", NameOf(item)));
    // Crafting calls itself through Get, so a recipe that leads back to itself is stopped at depth
    // 12. The counter is taken back by a guard set up before it rises, which keeps it right even
    // when an error is thrown, and ImproveGear goes on after such errors.
    const Hold within([this] { --_depth; });
    if (++_depth > 12)
        throw StuckError(Log::Format("{} needs itself", NameOf(item)));
    ReachLevel(recipe->levelLock.level);
    // A crafter is unlocked as a reward of some hero level. The list starts at level 1, so index 4
    // means level 5.
    for (const CrafterRow& crafter : _config.crafters)
        if (std::ranges::count(crafter.craftingRecipeCategories, recipe->crafterCategory))
            for (std::size_t level = 0; level < _config.trailhandLevels.size(); ++level)
                if (std::ranges::count(_config.trailhandLevels[level].unlockableRewards, crafter.unlockableId))
                    ReachLevel(int(level) + 1);
    if (const BuildingUpgradeLock& lock = recipe->buildingUpgradeLock; lock.buildingId != BuildingId::None)
        Build(lock.buildingId, lock.upgradeLevel);
    // One may use up what was there for another.
    for (bool isThere = false; !isThere;)
    {
        for (const ItemAmount& part : recipe->ingredients)
            Get(part.itemId, part.amount * amount);
        isThere = std::ranges::all_of(recipe->ingredients, [&](const ItemAmount& part) {
            return hero.items[part.itemId] >= part.amount * amount - 1e-6;
        });
    }
    for (const ItemAmount& part : recipe->ingredients)
        hero.items[part.itemId] -= part.amount * amount;

    // Up to 20 seconds are waited out, 300 are filled with earning coins, and from 600 on only the
    // menu costs time.
    const double seconds = recipe->craftingTime * amount * hero.GetCraftingSpeedMultiplier();
    Pass(Menu);
    if (seconds <= ShortWait)
        Pass(seconds);
    else if (seconds < LongWait)
        for (const double end = time + seconds; time < end;)
            Earn(Currency::Coins);
    hero.items[item] += amount;
    crafted[item] += amount;
    if (const ItemRow* row = _config.items.Find(item); row && !row->upgrades.empty())
        news.push_back("makes " + std::string(NameOf(item)));
    hero.Wear(item);
}

// --- money

void Rancher::Pay(const CurrencyAmount& price)
{
    const Purpose purpose(*this, NameOf(price.currency));
    // Income from the ranch counts as well, since it comes in while he works. Once the loop is
    // done the price is covered, so paying never leaves a debt.
    while (hero.money[price.currency] < double(price.amount))
        Earn(price.currency);
    hero.money[price.currency] -= double(price.amount);
    paid += price.currency == Currency::Coins ? double(price.amount) : 0;
}

void Rancher::Earn(Currency currency)
{
    // With a weapon every fourth chore is a hunt, and of the others every eleventh is a chest;
    // number 44 is both and becomes a hunt. Neither is sure to bring the currency asked for, so
    // callers have to repeat until they have enough.
    ++_chores;
    if (currency == Currency::Coins && _chores % 4 == 0 && hero.gear.Contains(ItemSpecificType::Weapon))
        return HuntSomething();
    if (currency == Currency::Coins && _chores % 11 == 0)
        return OpenChest();
    std::vector<NonPlayerEntityId> kinds;
    for (const CreatureRow* creature : _config.GetCreatures(EntityType::Cattle))
        if (creature->collectReward.currency == currency)
            kinds.push_back(creature->nonPlayerEntityId);
    if (Rope(kinds, 1000) == 0)
        throw StuckError(Log::Format("there is no way to earn {}", NameOf(currency)));
}

void Rancher::ReachLevel(int level)
{
    // Levels past the end of the table could never be reached, and the loop below would run until
    // the time limit.
    if (level > int(_config.trailhandLevels.size()))
        throw StuckError(Log::Format("there is no hero level {}", level));
    const Purpose purpose(*this, "a hero level");
    // One currency for each country in order; it picks which cattle he ropes, while the experience
    // comes along with them.
    constexpr Currency pay[] = {Currency::Coins, Currency::Special, Currency::Special2, Currency::Special2};
    while (hero.GetLevel() < level)
        Earn(pay[_country]);
}

// --- getting on

void Rancher::Build(BuildingId building, int level)
{
    while (hero.GetBuilding(building) < level)
    {
        // The row of the present level holds the price of the next one, so the top level has
        // nothing to offer.
        const BuildingUpgradeRow* const row = _config.FindLevel(building, hero.GetBuilding(building));
        if (!row || row->IsTopLevel())
            throw StuckError(Log::Format("{} has no level {}", NameOf(building), level));
        ReachLevel(row->levelLock.level);
        for (const ItemAmount& part : row->upgradeIngredients)
            Get(part.itemId, part.amount);
        Pay(row->upgradePrice);
        // Getting one part may have used up another, so each is topped up again and taken off at
        // once, before the next can consume it.
        for (const ItemAmount& part : row->upgradeIngredients)
        {
            Get(part.itemId, part.amount);
            hero.items[part.itemId] -= part.amount;
        }
        hero.buildings[building] = row->buildingLevel + 1;
        news.push_back(Log::Format("builds {} {}", NameOf(building), row->buildingLevel + 1));
        Pass(WalkHome);
    }
}

void Rancher::BuyHorse(HorseId id)
{
    const HorseRow* const horse = _config.horses.Find(id);
    if (!horse || horse->IsPremium())
        throw StuckError(Log::Format("{} is not sold for what play gives", NameOf(id)));
    ReachLevel(horse->levelLock.level);
    Pay(horse->upgradePrice);
    hero.horse = horse;
    news.push_back("buys " + std::string(NameOf(id)));
    Pass(Menu);
}

void Rancher::Learn(SkillId skill, int level)
{
    for (const SkillLevelRow* row : _config.GetLevels(skill))
        if (row->skillLevel >= hero.GetSkill(skill) && row->skillLevel < level)
        {
            ReachLevel(row->levelLock.level);
            Pay(row->levelCost);
            hero.skills[skill] = row->skillLevel + 1;
            Pass(Menu);
        }
    // If the table ends too early or has a gap at the end, the goal is missed without an error in
    // the loop, so it is checked here.
    if (hero.GetSkill(skill) < level)
        throw StuckError(Log::Format("{} has no level {}", NameOf(skill), level));
}

void Rancher::ReachGearScore(int score)
{
    // A step need not raise the score; it may just bring a level or loot that makes a later step
    // possible.
    while (GetGearScore(_config, hero.gear) < score)
        ImproveGear();
}

void Rancher::ImproveGear(std::optional<ItemSpecificType> slot)
{
    GearStep step = FindGearToRaise(slot);
    // The cheaper step wins, and at the same price raising goes before making.
    if (const GearStep other = FindPieceToMake(slot); other.gems < step.gems)
        step = other;
    if (step.raised)
    {
        RaiseGear(*step.raised);
        Pass(Menu);
    }
    else if (step.made)
    {
        try
        {
            Craft(step.made->itemId, 1);
        }
        catch (const StuckError&)
        {
            _triedInVain.insert(step.made->itemId);
        }
    }
    else if (hero.GetLevel() % 2)
        ClearCave(); // for blueprints
    else
        ReachLevel(hero.GetLevel() + 1);
}

// Gems make prices in different currencies comparable.
double Rancher::ToGems(const CurrencyAmount& price) const
{
    const CurrencyRow* const currency = _config.currencies.Find(price.currency);
    // 500 coins at 100 to a gem are worth 5. A currency without a row counts as free.
    return currency ? double(price.amount) / double(currency->hardCurrencyConversion) : 0;
}

// The cheapest for which he has the plans.
Rancher::GearStep Rancher::FindGearToRaise(std::optional<ItemSpecificType> slot)
{
    GearStep cheapest;
    for (auto& [place, worn] : hero.gear)
    {
        const ItemInfo info(_config, worn.itemId);
        if ((slot && slot != place) || info.IsTopLevel(worn.level))
            continue;
        // The row of the present level holds the price of raising it, and the top level was
        // skipped above.
        const ItemLevelRow& now = *info.FindLevel(worn.level);
        const double gems = ToGems(now.currencyPrice);
        if (gems < cheapest.gems && HasPlans(now))
            cheapest = {.gems = gems, .raised = &worn};
    }
    return cheapest;
}

// The cheapest that is better than what he wears.
Rancher::GearStep Rancher::FindPieceToMake(std::optional<ItemSpecificType> slot) const
{
    constexpr double MaterialShare = 4; // it takes about so many times what the piece sells for
    GearStep cheapest;
    for (const CraftingRecipeRow& recipe : _config.craftingRecipes)
    {
        const ItemInfo info(_config, recipe.itemId);
        const BuildingUpgradeLock& lock = recipe.buildingUpgradeLock;
        // One level above his own is allowed, as Craft will climb it, but a missing building rules
        // the recipe out. The check for equipment has to come first, since the next one reads the
        // item.
        if (!info.IsEquipment() || (slot && slot != info.item->itemSpecificType) ||
            _triedInVain.contains(recipe.itemId) || recipe.levelLock.level > hero.GetLevel() + 1 ||
            hero.GetBuilding(lock.buildingId) < lock.upgradeLevel)
            continue;
        const ItemStack worn = hero.gear.Get(info.item->itemSpecificType);
        const double gems = ToGems(info.item->price) * MaterialShare;
        // The new piece is judged at level 0, the worn one at the level it has.
        if (gems < cheapest.gems && info.GetGearScore(0) > ItemInfo(_config, worn.itemId).GetGearScore(worn.level))
            cheapest = {.gems = gems, .made = &recipe};
    }
    return cheapest;
}

bool Rancher::HasPlans(const ItemLevelRow& level)
{
    const AbstractRewardAmount& plans = level.abstractRewardPrice;
    // Looking up a reward he never had adds it with 0, which is why this cannot be const.
    return hero.extras[plans.abstractRewardId] >= double(plans.amount);
}

void Rancher::RaiseGear(ItemStack& worn)
{
    // Plans are not checked here, so HasPlans has to be asked before.
    const ItemLevelRow& now = *ItemInfo(_config, worn.itemId).FindLevel(worn.level);
    Pay(now.currencyPrice);
    hero.extras[now.abstractRewardPrice.abstractRewardId] -= double(now.abstractRewardPrice.amount);
    ++worn.level;
}

void Rancher::SpendTheRest()
{
    // Only prices below a share of what he holds pass: of 1000 coins a skill may cost less than
    // 300, gear less than 250. So Pay never has to earn anything here, and the shopping takes no
    // time.
    const auto isCheap = [&](const CurrencyAmount& price, double share) {
        return price.amount > 0 && double(price.amount) < hero.money[price.currency] * share;
    };
    const SettingsRow& settings = _config.GetTables().settings;
    const std::pair<SkillsPopupTab, const std::string&> tabs[] = {
        {SkillsPopupTab::Trailhand, settings.unlockTrailhandSkillsTrigger},
        {SkillsPopupTab::Companion, settings.unlockMuleTrigger},
        {SkillsPopupTab::Cold, settings.unlockColdSkillsTrigger}};
    // Each purchase lowers the money and so what counts as cheap, and rounds go on until one buys
    // nothing.
    for (bool isDone = false; !isDone;)
    {
        isDone = true;
        for (const auto& [tab, trigger] : tabs)
            for (const SkillId skill : _config.GetSkills(tab))
                for (const SkillLevelRow* row : _config.GetLevels(skill))
                    if (row->skillLevel == hero.GetSkill(skill) && isCheap(row->levelCost, 0.3) &&
                        row->levelLock.level <= hero.GetLevel() && HasHappened(trigger))
                    {
                        Pay(row->levelCost);
                        hero.skills[skill] = row->skillLevel + 1;
                        isDone = false;
                        // One level per skill and round, so that the others get their turn before
                        // the money is gone.
                        break;
                    }
        for (auto& [slot, worn] : hero.gear)
        {
            const ItemInfo info(_config, worn.itemId);
            if (info.IsTopLevel(worn.level))
                continue;
            const ItemLevelRow& now = *info.FindLevel(worn.level);
            // The same share is measured against what is left after the skills, which come first
            // in each round.
            if (isCheap(now.currencyPrice, 0.25) && HasPlans(now))
            {
                RaiseGear(worn);
                isDone = false;
            }
        }
    }
}
