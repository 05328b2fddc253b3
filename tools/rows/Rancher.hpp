// What a simulated player can do, and how long it takes: ropes, hunts, gathers, crafts, builds and trades by the rows.
// Who lacks something goes and gets it, so one call may take hours of play.
#pragma once

#include "tools/rows/Hero.hpp"
#include "tools/rows/Places.hpp"

#include <limits>
#include <optional>
#include <set>
#include <stdexcept>

// There is no way to get on: the rows lead nowhere.
struct StuckError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

class Rancher
{
public:
    explicit Rancher(const Config& config);

    // Ropes the best-paid of them and brings them home; gives how many.
    double Rope(std::span<const NonPlayerEntityId> kinds, double wanted);
    void Fight(NonPlayerEntityId creature);
    // Rides out for one, where it lives.
    void Hunt(NonPlayerEntityId creature);
    void Get(ItemId item, double amount);
    // False if nobody sells it, or not yet.
    bool Buy(ItemId item, double amount);
    void BuyHorse(HorseId horse);
    void Craft(ItemId item, int amount);
    void Pay(const CurrencyAmount& price);
    void Build(BuildingId building, int level);
    void ReachLevel(int level);
    void Learn(SkillId skill, int level);
    void ReachGearScore(int score);
    // The cheapest step to better gear: another level, or a new piece.
    void ImproveGear(std::optional<ItemSpecificType> slot = {});
    // Skills and gear levels that are cheap by now.
    void SpendTheRest();
    void ClearCave();
    void OpenChest();
    void Travel(BiomeId country);
    void Pass(double seconds);

    bool HasHappened(const std::string& gameAction) const;
    bool IsThere(NonPlayerEntityId creature) const;
    bool IsOpen(int zone) const;

    Hero hero;
    double time = 0; // seconds of play
    std::set<std::string> missionsDone;
    std::map<ItemId, int> crafted;
    std::set<NonPlayerEntityId> beaten;

    // For the sheet
    struct Fought
    {
        double seconds = 0;
        double damage = 0; // as a share of the hero's health
    };
    std::map<NonPlayerEntityId, Fought> foes;
    std::vector<std::string> news;
    std::map<std::string_view, double> spent; // seconds, by what they were spent on: an item, a currency, a level
    double earnedByHand = 0;                  // coins
    double earnedByRoping = 0;                // a part of it
    double earnedByRanch = 0;
    double paid = 0;

private:
    // What is being done it for, until the end of the block.
    class Purpose
    {
    public:
        Purpose(Rancher& player, std::string_view purpose)
            : _player(player), _before(std::exchange(player._purpose, purpose))
        {}
        ~Purpose() { _player._purpose = _before; }

    private:
        Rancher& _player;
        std::string_view _before;
    };
    struct Trip
    {
        const CreatureRow* creature = nullptr;
        double count = 0;
        double seconds = 0;
        double GetPay() const { return double(creature->collectReward.amount) * count / seconds; }
    };
    std::optional<Trip> PlanTrip(const CreatureRow& creature, double wanted) const;

    // Another level of what he wears, or a new piece; neither if there is nothing.
    struct GearStep
    {
        double gems = std::numeric_limits<double>::max(); // what it is worth
        ItemStack* raised = nullptr;
        const CraftingRecipeRow* made = nullptr;
    };
    GearStep FindGearToRaise(std::optional<ItemSpecificType> slot);
    GearStep FindPieceToMake(std::optional<ItemSpecificType> slot) const;
    double ToGems(const CurrencyAmount& price) const;
    bool HasPlans(const ItemLevelRow& level);
    void RaiseGear(ItemStack& worn);

    void Earn(Currency currency);
    void HuntSomething();
    bool Gather(ItemId item);
    bool Loot(ItemId item);
    double ChanceOf(const LootRow& loot, ItemId item) const;
    void Sleep();

    const Config& _config;
    Places _places;
    int _country = 0;
    int _days = 0;
    int _chores = 0;
    int _depth = 0; // of things that are made for each other
    std::string_view _purpose = "the task";
    std::set<ItemId> _triedInVain;
};
