#include "game/levels/PredatorCaveService.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Outcome.hpp"
#include "engine/base/Random.hpp"
#include "engine/scene/Scenes.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/LootRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/LuckySpinner.hpp"
#include "game/contracts/Popups.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/TollService.hpp"

void PredatorCaveService::Construct()
{
    _events->AddListener<&PredatorCaveService::OnLevelLoaded>(this);
}

const PredatorCaveRow* PredatorCaveService::FindCave(const std::string& cave) const
{
    return _config->predatorCaves.Find(cave);
}

CaveEntranceMode PredatorCaveService::GetEntranceMode(const PredatorCaveRow& row)
{
    return !row.adOrCurrencyPopupSettingsId.empty() ? CaveEntranceMode::AdOrCurrencyPopup
           : row.entranceAd                         ? CaveEntranceMode::Ad
           : row.entranceCurrency.IsValid()         ? CaveEntranceMode::Currency
                                                    : CaveEntranceMode::Free;
}

// --- in

// Empty if the game has none of its scenes.
std::string PredatorCaveService::FindLevel(const PredatorCaveRow& row)
{
    std::string& level = _record->predatorCaveCurrentLevel[row.id];
    if (_scenes->Has(level))
        return level;
    std::vector<std::string> pool = row.scenePool;
    std::erase_if(pool, [this](const std::string& name) { return !_scenes->Has(name); });
    return level = pool.empty() ? std::string() : *_random->Pick(pool);
}

// Looks first whether there is a way in, and asks for the price then.
void PredatorCaveService::Enter(const PredatorCaveRow& row, TrailhandSpawnLocationId entrance)
{
    if (_levels->IsInScreenTransition())
        return;
    if (FindLevel(row).empty())
        return Log::Warning("{} leads nowhere: the game has none of its scenes.", row.id);
    const auto enter = [this, &row, entrance] {
        LoadPredatorCaveLevel(row, entrance);
    };
    if (_record->predatorCaveVisit == row.id)
        return enter();

    Toll toll{.id = row.id, .popupId = row.adOrCurrencyPopupSettingsId, .videoText = "STR_EXPLORE"};
    switch (GetEntranceMode(row))
    {
    case CaveEntranceMode::AdOrCurrencyPopup:
        toll.reason = RewardChangeReason::ExploreCave;
        break;
    case CaveEntranceMode::Ad:
        toll.cost.isVideo = true;
        break;
    case CaveEntranceMode::Currency:
        toll.cost.price = row.entranceCurrency;
        toll.reason = RewardChangeReason::PredatorCaveEntrance;
        break;
    case CaveEntranceMode::Free:
        break;
    }
    if (row.freeWithCooldown)
    {
        toll.rests = &AdventureData::predatorCaveCooldownFinishDate;
        toll.secondsOfRest = row.cooldown;
    }
    _tolls->Ask(toll, [this, &row] { _record->predatorCaveVisit = row.id; }, enter);
}

void PredatorCaveService::LoadPredatorCaveLevel(const PredatorCaveRow& row, TrailhandSpawnLocationId entrance)
{
    Load(row, FindLevel(row), entrance).IgnoreErrors();
}

Promise<> PredatorCaveService::Load(const PredatorCaveRow& row, std::string level, TrailhandSpawnLocationId entrance)
{
    const PredatorCaveRow* const cave = _current = &row;
    _isChestOpened = false;
    const auto ended = OutcomeOf(*this, _commands->EnterArea(level, GameLevelType::PredatorCaveArea, entrance));
    const Outcome<> entered = co_await ended;
    if (entered.IsSuccessful())
        co_return;
    Log::Error("The hero did not get into {}, and his visit is still to come: {}", cave->id, entered.GetReason());
    _current = nullptr;
}

// --- inside

const PredatorCaveRow* PredatorCaveService::FindCurrentCave(const std::string& level)
{
    if (!_current)
        for (const PredatorCaveRow& row : _config->predatorCaves)
            if (!_current && Contains(row.scenePool, level))
                _current = &row;
    return _current;
}

void PredatorCaveService::Finish(const PredatorCaveRow& row, bool isWon)
{
    AdventureData& record = *_record;
    record.predatorCaveVisit.clear();
    if (!isWon)
        return;
    if (_config->luckySpinners.Find(row.rewardChestId))
        record.wonLuckySpinner = row.rewardChestId;
    else
    {
        Log::Warning("The chest of {} stays shut: the balance has no wheel {}.", row.id, row.rewardChestId);
        _isChestOpened = true;
    }
    std::string& level = record.predatorCaveCurrentLevel[row.id];
    const auto& pool = row.scenePool;
    if (const auto now = std::ranges::find(pool, level); now != pool.end())
        level = now + 1 == pool.end() ? pool.front() : *(now + 1);
    else if (!pool.empty())
        level = *_random->Pick(pool);
}

const std::string& PredatorCaveService::GetWonWheel() const
{
    return _record->wonLuckySpinner;
}

void PredatorCaveService::OnChestOpened()
{
    _isChestOpened = true;
}

void PredatorCaveService::Leave(LevelLoadReason reason)
{
    if (_levels->IsInScreenTransition())
        return;
    _current = nullptr;
    _commands->FastTravel(_adventure->GetRespawnTrailhandSpawnLocationId(), reason).IgnoreErrors();
}

// --- out

void PredatorCaveService::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    const bool isCave = std::ranges::any_of(_config->predatorCaves, [&](const PredatorCaveRow& row) {
        return Contains(row.scenePool, event.gameLevel.GetLevelName());
    });
    if (isCave)
        return;
    _current = nullptr;
    if (!GetWonWheel().empty())
        OfferWonWheel().IgnoreErrors();
}

// The game ended between the victory and the chest.
Promise<> PredatorCaveService::OfferWonWheel()
{
    const Promise<> turn = _attention->GetTurn(Attention::NewItem, 1);
    co_await turn;
    if (!GetWonWheel().empty() && !_current)
        _events->Ask(OpenPopup(LuckySpinnerPopupPayload{GetWonWheel()}));
}
