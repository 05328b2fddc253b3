/*
 * Plays the missions in table order with one simulated player and notes what he has on the way.
 * Each task is turned into calls on the Rancher, who spends time and earns whatever the task
 * needs, so a mission takes as long as those calls add up to. After each mission its reward is
 * given, spare money is spent and the records are written. A StuckError from anywhere below ends
 * the journey but keeps the records made so far.
 */
#include "tools/rows/Playthrough.hpp"

#include "engine/base/Log.hpp"

namespace
{
constexpr double LookAround = 15, Dialog = 25, Banner = 4, Search = 60, TutorialAnimals = 5;

std::string BelongingsOf(const Hero& hero)
{
    // Each entry ends in a comma and a space, which the last line cuts off. With no entry the size
    // minus 2 wraps to a huge count, and substr still gives an empty string.
    std::string all;
    for (const auto& [slot, worn] : hero.gear)
        if (slot != ItemSpecificType::Hand)
            all += Log::Format("{}+{}, ", NameOf(worn.itemId), worn.level);
    for (const auto& [currency, amount] : hero.money)
        if (currency != Currency::None && amount >= 1)
            all += Log::Format("{} {}, ", static_cast<std::int64_t>(amount), NameOf(currency));
    return all.substr(0, all.size() - 2);
}
} // namespace

Playthrough::Playthrough(const Config& config) : _config(config), _player(config)
{
    // If the start itself fails, _stuckAt is still null while the reason is set; later it names
    // the mission that failed, and only a finished journey resets it.
    try
    {
        if (config.journeyMissions.empty())
            throw StuckError("there are no missions");
        Begin();
        for (const JourneyMissionRow& mission : config.journeyMissions)
        {
            _stuckAt = &mission;
            const PlayerTaskRow* const task = config.playerTasks.Find(mission.playerTaskId);
            if (!task)
                throw StuckError("it has no task");
            Do(*task);
            if (task->currencyReward.IsValid())
                _player.hero.Give({{task->currencyReward}});
            else
                _player.hero.GainExperience(double(task->xpReward));
            // This has to come before the money is spent, since triggers that wait for this
            // mission decide which skills are for sale.
            _player.missionsDone.insert(mission.id);
            _player.Pass(Banner);
            _player.SpendTheRest();
            // The times are copied before they are cleared, so every mission lists just its own
            // seconds, those of its banner included.
            _missions.push_back(
                {&mission, _player.time, _player.hero.GetLevel(), {_player.spent.begin(), _player.spent.end()}});
            std::ranges::sort(_missions.back().spent, std::greater(), &std::pair<std::string_view, double>::second);
            _player.spent.clear();
            NoteZones();
            NoteHours(mission.id);
        }
        _stuckAt = nullptr;
    }
    catch (const StuckError& error)
    {
        _reason = error.what();
    }
}

void Playthrough::Begin()
{
    _player.Pass(LookAround);
    for (double home = 0; home < TutorialAnimals;)
    {
        // A trip may bring fewer than five animals, so the trips are added up until enough are
        // home.
        const double roped = _player.Rope({{NonPlayerEntityId::Turkey1}}, TutorialAnimals);
        if (roped == 0)
            throw StuckError("the first lasso catches no turkey");
        home += roped;
    }
    _player.Pass(Dialog);
}

void Playthrough::Do(const PlayerTaskRow& task)
{
    // Tasks about things look at the first item alone.
    const ItemId item = task.itemIds.empty() ? ItemId::None : task.itemIds.front();
    switch (task.playerTaskAction)
    {
    case PlayerTaskAction::Catch:
    case PlayerTaskAction::Deliver:
        return Catch(task);
    case PlayerTaskAction::Hunt:
    {
        const NonPlayerEntityId foe =
            task.nonPlayerEntityIds.empty() ? NonPlayerEntityId::Wolf : task.nonPlayerEntityIds.front();
        for (int i = 0; i < task.trackValue; ++i)
            _player.Hunt(foe);
        return;
    }
    case PlayerTaskAction::Trade:
        return _player.Pass(Search);
    case PlayerTaskAction::OpenChest:
        for (int i = 0; i < task.trackValue; ++i)
            _player.OpenChest();
        return;
    case PlayerTaskAction::ClaimItem:
        // What was crafted for earlier needs counts too, so the task may be done without any work.
        if (_player.crafted[item] < task.trackValue)
            _player.Craft(item, task.trackValue);
        return;
    case PlayerTaskAction::BuyItem:
        if (!_player.Buy(item, task.trackValue))
            throw StuckError(Log::Format("nobody sells {} yet", NameOf(item)));
        return;
    case PlayerTaskAction::GetItem:
    case PlayerTaskAction::OwnItem:
        return _player.Get(item, task.trackValue);
    case PlayerTaskAction::BuildingLevel:
        return _player.Build(task.buildingId, task.trackValue);
    case PlayerTaskAction::OwnHorse:
        return _player.BuyHorse(task.horseId);
    case PlayerTaskAction::ProgressLevel:
        return _player.ReachLevel(task.trackValue);
    case PlayerTaskAction::SkillUpgradeLevel:
        return _player.Learn(task.skillId, task.trackValue);
    case PlayerTaskAction::ReachGearScore:
        return _player.ReachGearScore(task.trackValue);
    case PlayerTaskAction::CompleteGameAction:
        if (const GameActionRow* action = _config.gameActions.Find(task.gameAction))
            return Complete(*action);
        throw StuckError("its game action is missing");
    default:
        return _player.Pass(Search);
    }
}

void Playthrough::Catch(const PlayerTaskRow& task)
{
    std::vector<NonPlayerEntityId> kinds = task.nonPlayerEntityIds;
    // A task that names no animals takes all cattle of its biome, or of every biome if it names
    // none.
    if (kinds.empty())
        for (const CreatureRow* creature : _config.GetCreatures(EntityType::Cattle))
            if (task.biomeId == BiomeId::None || task.biomeId == creature->biome)
                kinds.push_back(creature->nonPlayerEntityId);
    for (double left = task.trackValue; left > 0;)
    {
        const double roped = _player.Rope(kinds, left);
        // Nothing roped can mean two things: no kind is there, which no gear can change, or the
        // lasso is too weak for those that are, which better gear can mend before the next try.
        if (roped == 0 && std::ranges::none_of(kinds, [&](NonPlayerEntityId kind) { return _player.IsThere(kind); }))
            throw StuckError(Log::Format("{} cannot be reached yet", NameOf(kinds.front())));
        if (roped == 0)
            _player.ImproveGear(ItemSpecificType::Lasso);
        left -= roped;
    }
}

void Playthrough::Complete(const GameActionRow& action)
{
    if (action.type == GameActionType::CaveDefeated)
        return _player.ClearCave();
    // Level names are matched by the country they start with, bosses by name. An action that fits
    // no area costs just the time of a search.
    for (const BossAreaRow& area : _config.bossAreas)
    {
        if (action.type == GameActionType::LevelLoaded && action.levelName.starts_with(NameOf(area.biomeId)))
            return _player.Travel(area.biomeId);
        if (action.type == GameActionType::BossDefeated &&
            std::ranges::count(action.nonPlayerEntityIds, NameOf(area.bossEntityId)))
            return BeatBoss(area);
    }
    _player.Pass(Search);
}

void Playthrough::BeatBoss(const BossAreaRow& area)
{
    _player.Get(area.revealItem.itemId, area.revealItem.amount);
    // The item is taken off before the gear is improved, as crafting for that could use it up.
    _player.hero.items[area.revealItem.itemId] -= area.revealItem.amount;
    _player.ReachGearScore(area.gearScore);
    _player.Fight(area.bossEntityId);
    // Fight has just written its length to foes. The clock is held against the bare fight, without
    // the walk and the healing that Fight adds to the time.
    if (const double needed = _player.foes[area.bossEntityId].seconds; needed > area.bossTime)
        throw StuckError(
            Log::Format("{} lasts {} seconds, the clock {}", NameOf(area.bossEntityId), int(needed), area.bossTime));
    _player.hero.Give(area.currencyRewards, area.itemRewards, area.abstractRewards);
}

void Playthrough::NoteZones()
{
    // Zones are noted strictly in order, so the index is the zone. If zone 2 is shut while zone 3
    // is open already, zone 3 waits for it.
    while (_zoneLevels.size() < std::size(Places::Countries) * Places::ZonesOfCountry &&
           _player.IsOpen(int(_zoneLevels.size())))
        _zoneLevels.push_back(_player.hero.GetLevel());
}

void Playthrough::NoteHours(const std::string& mission)
{
    // This runs only between missions, so a long one can fill several hours at once. At 9000
    // seconds with nothing noted, two entries are made; the first takes all gains and news, the
    // second shows no gains.
    while (_player.time >= double(_hours.size() + 1) * 3600)
    {
        const Hero& hero = _player.hero;
        const auto coins = hero.money.find(Currency::Coins);
        // Coins in hand plus coins spent give all that ever came in, so the difference to the last
        // entry is the income in between.
        const double had = (coins == hero.money.end() ? 0 : coins->second) + _player.paid; // since the first start
        // The values go in by position and have to follow the order of the fields in Hour. The
        // share is divided by at least 1, so an hour without income gives no division by zero.
        Hour hour{mission,
                  hero.GetLevel(),
                  (_player.earnedByHand - _handBefore) / 60,
                  _player.earnedByRanch - _ranchBefore,
                  (_player.earnedByRoping - _ropingBefore) / std::max(had - _coinsBefore, 1.0),
                  hero.GetDragCapacity(),
                  double(hero.GetLassoPower()),
                  double(hero.GetAttackDamage()),
                  double(hero.GetHealthMax()),
                  GetGearScore(_config, hero.gear),
                  BelongingsOf(hero),
                  std::move(_player.news),
                  "",
                  0};
        // Damage is measured in full health bars of the hero, so foes met at different strengths
        // can be compared.
        for (const auto& [foe, fought] : _player.foes)
            if (fought.damage > hour.foeDamage)
                hour.foe = NameOf(foe), hour.foeDamage = fought.damage;
        // A vector that was moved from may hold anything, so it is cleared before the next entry.
        _player.news.clear();
        _player.foes.clear();
        _handBefore = _player.earnedByHand;
        _ranchBefore = _player.earnedByRanch;
        _ropingBefore = _player.earnedByRoping;
        _coinsBefore = had;
        _hours.push_back(std::move(hour));
    }
}
