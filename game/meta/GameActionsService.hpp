// Counts what happens in the player's game, by the rows of the balance that watch for it. Features, creatures, dialogs
// and offers wait for them. The counts are not saved: they begin with what the record tells of the past.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/HashSlots.hpp"
#include "game/config/Config.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/ids/JourneyIds.hpp"

class DelayedCalls;
class EquipmentService;
class GameplayManagementService;
struct PlayerData;

// Something happened. Rows that name it test its own value; those without a name test the total of all of the kind.
struct GameDeed
{
    GameActionType type = GameActionType::None;
    std::string_view id{}; // what it was about: an item, a creature, a mission; empty: nothing that a row could name
    std::int64_t value = 1;
    std::int64_t total = 0;
    std::int64_t delta = 1;          // passed on to who listens
    bool isForNamedRowsOnly = false; // the others have been asked already
};

class GameActionsService : public IGameActionsService, public Owner
{
public:
    void Initialize();

    int GetTimesTriggered(const std::string& gameActionId) const override;

    void CheckDefinedGameAction(const GameDeed& deed);
    // Counts it as if it had happened. False if there is no such row.
    bool TriggerGameAction(std::string_view gameActionId);

private:
    struct Watcher
    {
        GameActionType type;
        std::string_view id; // empty for a row that names nothing
        std::size_t row;
    };
    using Watchers = std::vector<Watcher>;

    void EnterRows();
    void CheckRows(const GameDeed& deed, std::string_view id, std::int64_t value);
    bool IsIn(BiomeId biome) const;
    void TriggerGameAction(const GameActionRow& row, std::int64_t delta);
    void TriggerEvery(const GameActionRow& row);

    Needed<const Config> _config;
    Needed<const PlayerData> _record;
    Needed<EquipmentService> _equipment;
    Needed<GameplayManagementService> _gameplay;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;
    std::vector<int> _counts; // one for each row
    Watchers _watchers;       // by type and id, in the order of the table
};
