// The cattle yards, one for each country: pays for what is brought home, counts it in the player's record, and knows
// which kinds he has ever brought.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"
#include "game/playerdata/record/ProgressionData.hpp"

class CattleEntity;
class Config;
class GameLevel;
class IPlayerCurrencyService;
struct GameLevelLoadedEvent;
struct InventoryData;

class CattleYardService : public Owner
{
public:
    // Between two animals of a herd, so that each is seen and heard to pay. In seconds.
    static constexpr float TimeBetween = 0.16f;

    void Construct();

    // They are paid for where they stand, and go into that yard.
    void CollectCattle(BiomeId yard, const std::vector<CattleEntity*>& cattle);
    // Those that the mule still had on its rope when the game ended: each is paid, and goes into the yard of its own
    // country. Kinds that this version does not know are dropped.
    void CollectPendingCattle(const std::vector<NonPlayerEntityId>& cattle);

    // What is in a yard. Holds until the next delivery.
    const std::vector<CattleYardEntityData>& GetCattle(BiomeId yard) const;

    // --- the collection of kinds, as the notebook shows it
    std::vector<NonPlayerEntityId> GetKinds(BiomeId country) const;
    bool IsCaught(NonPlayerEntityId kind) const; // one was brought to any yard
    // Brought for the first time, and not looked at in the notebook since.
    bool IsUnseen(NonPlayerEntityId kind) const;
    bool HasUnseen() const;
    bool HasUnseen(BiomeId country) const;
    void MarkAsSeen(const std::vector<NonPlayerEntityId>& kinds);

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    void Enter(BiomeId yard, const std::vector<NonPlayerEntityId>& cattle);

    Needed<InventoryData> _inventory;
    Needed<ProgressionData> _progression;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<const Config> _config;
    Needed<EventManager> _events;
    Ref<GameLevel> _level;
};
