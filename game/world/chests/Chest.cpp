#include "game/world/chests/Chest.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/config/settings/WorldSettings.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/world/zones/TrailhandZones.hpp"

namespace
{
constexpr float TimeToBurst = 0.44f; // as its lid does: then its money flies
} // namespace

void Chest::Describe(Fields<Chest>& fields)
{
    fields.Add<&Chest::_animator>("animator");
    fields.Add<&Chest::_mark>("mark");
    fields.Add<&Chest::_lootable>("lootable");
    fields.Add<&Chest::_obstacle>("obstacle").Optional();
}

void Chest::Awake()
{
    _animator->Called("ShowReward").AddListener<&Chest::ShowReward>(this);
    _animator->Entered("Opened").AddListener<&Chest::Settle>(this);
}

void Chest::Setup(const ChestRow& row)
{
    _row = &row;
    _mark->SetRadius(_config->worldSettings.chestActionFeedbackAreaRadius);
    _gameplay->UpdatePaths(GetObject());
}

// --- near it

void Chest::OnTrailhandEnter(TrailhandEntity&)
{
    _animator->SetBool("IsNear", true);
}

void Chest::OnTrailhandExit(TrailhandEntity&)
{
    _animator->SetBool("IsNear", false);
}

bool Chest::HasWhatItTakes() const
{
    return _row->keyRequest == ItemId::None || _items->GetAmount(ItemContainerType::Saddlebag, _row->keyRequest) > 0;
}

void Chest::Interact(TrailhandEntity&)
{
    if (_isOpen)
        return;
    if (HasWhatItTakes())
        return Open();
    const std::string_view key = _texts->Get(_items->GetInfo(_row->keyRequest).item->nameIdentifier);
    _events->Ask(TrailhandInfoToastRequestEvent{.text = _texts->Format("STR_INSUFFICIENT_ITEM", {key})});
}

// --- what is in it

// The key and what it pays for change hands together, whatever becomes of the lid.
void Chest::Open()
{
    _isOpen = true;
    const CurrencyAmount reward = _row->GetReward(_experience->GetLevel(), _stats->GetChestRewardMultiplier());
    if (_random->Number(0, 1) <= _row->lootChance)
        _held = _loot->Roll(_row->lootSettings);
    else
        _sleeper = _row->enemySpawn;
    _events->Together([&] {
        if (_row->keyRequest != ItemId::None)
            _items->Take({_row->keyRequest, 1}, ItemTransactionReason::Use);
        _events->Ask(GetCurrencyRewardEvent{.currencyAmount = reward,
                                            .collectPosition = GetInteractionDisplayPosition(),
                                            .why = {RewardChangeReason::BuriedChest, _row->id},
                                            .secondsDelay = TimeToBurst});
        _events->Raise(ChestOpenedEvent{_row->type, reward, _held, _sleeper});
    });
    _lootable->SetLootable(false);
    _animator->SetTrigger("Open");
    opened.Notify(*this);
}

void Chest::ShowReward()
{
    const Vector2 place = GetObject().GetPosition();
    _feedbacks->Play(*this, "chest-open", {.at = place});
    for (const ItemId item : std::exchange(_held, {}))
        _events->Ask(SpawnItemEvent{.itemId = item,
                                    .position = place,
                                    .isHopping = true,
                                    .isScattered = true,
                                    .isBelow = _row->type == ChestType::LockedChest});
    if (const auto sleeper = std::exchange(_sleeper, NonPlayerEntityId::None); sleeper != NonPlayerEntityId::None)
        _creatures->Create(sleeper, 0, place, true);
}

void Chest::Settle()
{
    if (_obstacle)
        _obstacle->SetEnabled(false);
    _gameplay->UpdatePaths(GetObject());
    _mark->Hide();
}

void Chest::OnDestroy()
{
    for (const ItemId item : std::exchange(_held, {}))
        _items->Give({item, 1}, ItemTransactionReason::None, true);
}
