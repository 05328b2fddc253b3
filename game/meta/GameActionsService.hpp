// Counts what happens in the player's game, by the rows of the balance that watch for it. Features, creatures, dialogs
// and offers wait for them. The counts are not saved: they begin with what the record tells of the past.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/HashSlots.hpp"
#include "game/config/Config.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/meta/Deed.hpp"

class DelayedCalls;
class EquipmentService;
class GameplayManagementService;
struct PlayerData;

class GameActionsService : public IGameActionsService, public Owner
{
public:
    void Initialize();

    int GetTimesTriggered(const std::string& gameActionId) const override;

    // Rows that name what it was about test its own value; those without a name test the total of all of the kind.
    void CheckDefinedGameAction(const Deed& deed);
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
    void CheckRows(const Deed& deed, std::string_view id, std::int64_t value);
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
