#include "game/world/delivery/CattleYardService.hpp"

#include "game/actors/GameLevel.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Levels.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/playerdata/record/Lists.hpp"

namespace
{
// The entry of that id in a list of the record, made if it is missing.
template <auto Member, class Entry, class Id>
Entry& FindOrAdd(std::vector<Entry>& list, Id id)
{
    const auto found = std::find_if(list.begin(), list.end(), [&](const Entry& each) { return each.*Member == id; });
    if (found != list.end())
        return *found;
    Entry& added = list.emplace_back();
    added.*Member = id;
    return added;
}

RewardChange PayFor(NonPlayerEntityId animal)
{
    return {.reason = RewardChangeReason::CollectCattle, .details = std::string(NameOf(animal))};
}
} // namespace

void CattleYardService::Construct()
{
    _events->AddListener<&CattleYardService::OnLevelLoaded>(this);
}

// Within the level, the mule is still there and brings them itself.
void CattleYardService::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    if (_level == &event.gameLevel)
        return;
    _level = &event.gameLevel;
    CollectPendingCattle(std::exchange(_inventory->muleEntitiesToDeliver, {}));
}

// --- deliveries

void CattleYardService::CollectCattle(BiomeId yard, const std::vector<CattleEntity*>& cattle)
{
    std::vector<NonPlayerEntityId> brought;
    float delay = 0;
    for (CattleEntity* animal : cattle)
    {
        const Vector2 place = animal->GetPosition();
        brought.push_back(animal->GetId());
        animal->PrepareForCollection();
        animal->DestroyEntity();
        _events->Ask(
            GetCurrencyRewardEvent{animal->GetSettings().collectReward, place, PayFor(animal->GetId()), delay});
        delay += TimeBetween;
    }
    Enter(yard, brought);
}

void CattleYardService::CollectPendingCattle(const std::vector<NonPlayerEntityId>& cattle)
{
    OrderedMap<BiomeId, std::vector<NonPlayerEntityId>> yards;
    for (const NonPlayerEntityId animal : cattle)
        if (const CreatureRow* const row = _config->creatures.Find(animal))
        {
            _currencies->Change(row->collectReward, PayFor(animal));
            yards[row->biome].push_back(animal);
        }
    for (const auto& [yard, animals] : yards)
        Enter(yard, animals);
}

// Kinds that are new to the yard are told of last: what is said about them stays on the screen.
void CattleYardService::Enter(BiomeId yard, const std::vector<NonPlayerEntityId>& cattle)
{
    auto& stock = FindOrAdd<&CattleYardPlayerData::biomeId>(_progression->cattleYardPlayerDataList, yard)
                      .cattleYardEntityDataList;
    std::vector<CattleCollectedEvent> notices;
    for (const NonPlayerEntityId animal : cattle)
    {
        auto& entry = FindOrAdd<&CattleYardEntityData::nonPlayerEntityId>(stock, animal);
        const auto told = std::find_if(notices.begin(), notices.end(), [&](const CattleCollectedEvent& each) {
            return each.nonPlayerEntityId == animal;
        });
        if (told == notices.end())
            notices.push_back({yard, animal, entry.collectedAmount, 1});
        else
            ++told->amount;
        ++entry.collectedAmount;
    }
    std::stable_partition(notices.begin(), notices.end(), [](const auto& each) { return !each.IsNew(); });
    for (const CattleCollectedEvent& notice : notices)
        if (notice.IsNew())
            AddOnce(_progression->newUnseenCattleIds, notice.nonPlayerEntityId);
    for (const CattleCollectedEvent& notice : notices)
        _events->Raise(notice);
}

const std::vector<CattleYardEntityData>& CattleYardService::GetCattle(BiomeId yard) const
{
    static const std::vector<CattleYardEntityData> none;
    for (const CattleYardPlayerData& each : _progression->cattleYardPlayerDataList)
        if (each.biomeId == yard)
            return each.cattleYardEntityDataList;
    return none;
}

// --- the collection

std::vector<NonPlayerEntityId> CattleYardService::GetKinds(BiomeId country) const
{
    std::vector<NonPlayerEntityId> kinds;
    for (const CreatureRow* row : _config->GetCreatures(EntityType::Cattle))
        if (row->biome == country)
            kinds.push_back(row->nonPlayerEntityId);
    return kinds;
}

bool CattleYardService::IsCaught(NonPlayerEntityId kind) const
{
    const auto& yards = _progression->cattleYardPlayerDataList;
    return std::any_of(yards.begin(), yards.end(), [&](const CattleYardPlayerData& yard) {
        const auto& stock = yard.cattleYardEntityDataList;
        return std::any_of(stock.begin(), stock.end(),
                           [&](const CattleYardEntityData& each) { return each.nonPlayerEntityId == kind; });
    });
}

bool CattleYardService::IsUnseen(NonPlayerEntityId kind) const
{
    return Contains(_progression->newUnseenCattleIds, kind);
}

bool CattleYardService::HasUnseen() const
{
    const auto isKnown = [this](NonPlayerEntityId kind) {
        return _config->creatures.Find(kind);
    };
    return std::ranges::any_of(_progression->newUnseenCattleIds, isKnown);
}

bool CattleYardService::HasUnseen(BiomeId country) const
{
    const std::vector<NonPlayerEntityId> kinds = GetKinds(country);
    return std::any_of(kinds.begin(), kinds.end(), [this](NonPlayerEntityId kind) { return IsUnseen(kind); });
}

void CattleYardService::MarkAsSeen(const std::vector<NonPlayerEntityId>& kinds)
{
    std::erase_if(_progression->newUnseenCattleIds, [&](NonPlayerEntityId each) { return Contains(kinds, each); });
}
