#include "game/meta/GameActionsService.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Rounding.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/meta/GameActionFilters.hpp"
#include "game/meta/GameActionHistory.hpp"
#include "game/meta/UnlockTriggers.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/record/PlayerData.hpp"

namespace
{
bool Passes(const GameActionRow& row, std::int64_t value)
{
    return row.value == 0 || (row.valueCanBeHigher ? value >= row.value : value == row.value);
}
} // namespace

void GameActionsService::Initialize()
{
    EnterRows();
    for (const std::string_view trigger : GetUnlockTriggers(_config->featureSettings))
        if (!trigger.empty() && !_config->gameActions.Find(trigger))
            Log::Warning("Nothing will ever open by the game action {}: there is none of that name.", trigger);
    _counts = CountPastGameActions(*_config, *_record, _equipment->GetGearScore());
    _events->AddListener<&GameActionsService::CheckDefinedGameAction>(this);
    CheckDefinedGameAction({.gameAction = GameActionType::NewGameSession,
                            .value = 0,
                            .total = _record->progressionData.gameSessionsNumber});
    for (const GameActionRow& row : _config->gameActions)
        if (row.type == GameActionType::TimePassed && row.value > 0)
            TriggerEvery(row);
}

void GameActionsService::EnterRows()
{
    for (std::size_t i = 0; i < _config->gameActions.size(); ++i)
    {
        const GameActionRow& row = _config->gameActions[i];
        const std::size_t first = _watchers.size();
        for (const std::span<const std::string> filter : GetFilters(row))
            for (const std::string& id : filter)
                if (std::none_of(_watchers.begin() + static_cast<std::ptrdiff_t>(first), _watchers.end(),
                                 [&](const Watcher& other) { return other.id == id; }))
                    _watchers.push_back({row.type, id, i});
        if (_watchers.size() == first)
            _watchers.push_back({row.type, {}, i});
    }
    std::ranges::stable_sort(_watchers, {}, [](const Watcher& watcher) { return std::pair(watcher.type, watcher.id); });
}

int GameActionsService::GetTimesTriggered(const std::string& gameActionId) const
{
    const GameActionRow* const row = _config->gameActions.Find(gameActionId);
    return row && !_counts.empty() ? _counts[static_cast<std::size_t>(row - &_config->gameActions[0])] : 0;
}

void GameActionsService::CheckDefinedGameAction(const Deed& deed)
{
    if (deed.gameAction == GameActionType::None)
        return;
    if (const std::string_view id = deed.GetName(); !id.empty())
        CheckRows(deed, id, deed.value);
    if (!deed.isForNamedRowsOnly)
        CheckRows(deed, {}, deed.total);
}

void GameActionsService::CheckRows(const Deed& deed, std::string_view id, std::int64_t value)
{
    const auto rows =
        std::ranges::equal_range(_watchers, std::pair(deed.gameAction, id), {},
                                 [](const Watcher& watcher) { return std::pair(watcher.type, watcher.id); });
    for (const Watcher& watcher : rows)
        if (const GameActionRow& row = _config->gameActions[watcher.row]; IsIn(row.biomeId) && Passes(row, value))
            TriggerGameAction(row, deed.amount);
}

bool GameActionsService::IsIn(BiomeId biome) const
{
    const GameLevel* const level = _gameplay->GetCurrentGameLevel();
    return biome == BiomeId::None || (level && level->GetBiomeId() == biome);
}

bool GameActionsService::TriggerGameAction(std::string_view gameActionId)
{
    const GameActionRow* const row = _config->gameActions.Find(gameActionId);
    if (row)
        TriggerGameAction(*row, 1);
    return row != nullptr;
}

void GameActionsService::TriggerGameAction(const GameActionRow& row, std::int64_t delta)
{
    ++_counts[static_cast<std::size_t>(&row - &_config->gameActions[0])];
    _events->Raise(GameActionTriggeredEvent{row.id, SaturateToInt(delta)});
}

void GameActionsService::TriggerEvery(const GameActionRow& row)
{
    _calls->In(*this, Clock::Real, row.value, [this, &row] {
        TriggerGameAction(row, 1);
        TriggerEvery(row);
    });
}
