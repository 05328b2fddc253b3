#include "game/world/places/BossCampEntrance.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemsService.hpp"

void BossCampEntrance::Describe(Fields<BossCampEntrance>& fields)
{
    fields.Add<&BossCampEntrance::_biome>("biome");
    fields.Add<&BossCampEntrance::_location>("location");
    fields.Add<&BossCampEntrance::_locked>("locked");
    fields.Add<&BossCampEntrance::_open>("open");
    fields.Add<&BossCampEntrance::_closed>("closed");
    fields.Add<&BossCampEntrance::_sign>("sign");
    fields.Add<&BossCampEntrance::_name>("name");
    fields.Add<&BossCampEntrance::_plunger>("plunger");
    fields.Add<&BossCampEntrance::_charges>("charges");
    fields.Add<&BossCampEntrance::_itemIcon>("itemIcon");
    fields.Add<&BossCampEntrance::_itemText>("itemText");
    fields.Add<&BossCampEntrance::_gearText>("gearText");
    fields.Add<&BossCampEntrance::_hasItems>("hasItems");
    fields.Add<&BossCampEntrance::_hasGear>("hasGear");
}

void BossCampEntrance::Start()
{
    _row = _config->bossAreas.Find(_biome);
    if (!_row)
        Log::Warning("The camp of {} stays shut: the balance has no boss for it.", NameOf(_biome));
    else
        _name->SetText(_texts->Get(_row->nameIdentifier));
    _plunger->used.AddListener<&BossCampEntrance::TryOpen>(this);
    ListenTo<ItemAssignedEvent, ItemRemovedEvent, EquipmentChangedEvent, EquipmentUpgradedEvent>(
        *_events, *this, &BossCampEntrance::ShowNeeds);
    UpdateState();
}

void BossCampEntrance::UpdateState()
{
    using enum BossCampEntranceState;
    _state = !_row || _adventure->IsBiomeBossCompleted(_biome) ? Closed
             : _adventure->IsBiomeBossOpened(_biome)           ? Open
                                                               : Locked;
    _locked->SetActive(_state == Locked);
    _open->SetActive(_state == Open);
    _closed->SetActive(_state == Closed);
    _sign->SetActive(_state != Closed);
    _plunger->canInteract = _state == Locked;
    if (_state == Locked)
        _itemIcon->SetSprite(NameOf(_row->revealItem.itemId));
    ShowNeeds();
}

void BossCampEntrance::ShowNeeds()
{
    if (_state != BossCampEntranceState::Locked)
        return;
    const auto write = [](bool isEnough, const std::string& text) {
        return isEnough ? text : "<color=#FF8A76>" + text + "</color>";
    };
    const int owned = _items->GetAmount(_row->revealItem.itemId), needed = _row->revealItem.amount;
    const bool hasItems = owned >= needed, hasGear = _equipment->GetGearScore() >= _row->gearScore;
    _itemText->SetText(write(hasItems, std::to_string(owned)) + "/" + std::to_string(needed));
    _gearText->SetText(write(hasGear, std::to_string(_row->gearScore)));
    _hasItems->SetActive(hasItems);
    _hasGear->SetActive(hasGear);
}

Refusal BossCampEntrance::CanOpen() const
{
    if (_state != BossCampEntranceState::Locked || _levels->IsInScreenTransition())
        return {RefusalReason::NotThere};
    if (auto missing = _items->FindMissing(std::span(&_row->revealItem, 1)); !missing.empty())
        return {RefusalReason::TooExpensive, "STR_INSUFFICIENT_ITEM", {{}, std::move(missing), {}}};
    if (_equipment->GetGearScore() < _row->gearScore)
        return {RefusalReason::Locked, "STR_INSUFFICIENT_GEAR_SCORE"};
    return {};
}

void BossCampEntrance::TryOpen()
{
    if (const Refusal refusal = CanOpen(); refusal.Is(RefusalReason::TooExpensive))
    {
        const std::string_view name = _texts->Get(_items->GetInfo(_row->revealItem.itemId).item->nameIdentifier);
        _events->Ask(ShowToastMessageEvent{.key = "", .customString = _texts->Format(refusal.textKey, {name})});
        return;
    }
    else if (!Tell(*_events, refusal).IsOk())
        return;
    // What is told of it must not count what he has just laid down.
    _state = BossCampEntranceState::Open;
    _events->Together([this] {
        if (_items->Take(_row->revealItem, ItemTransactionReason::None))
            _adventure->OpenBiomeBoss(_biome);
    });
    if (_adventure->IsBiomeBossOpened(_biome))
        BlowUp().IgnoreErrors();
    else
        UpdateState();
}

// The way is open already, whatever is seen of it.
Promise<> BossCampEntrance::BlowUp()
{
    constexpr double Fuse = 0.7, Between = 0.45;
    _plunger->canInteract = false;
    const Promise<> fuse = _calls->Wait(Clock::Game, Fuse);
    co_await fuse;
    for (std::size_t i = 0; i < _charges.size(); ++i)
    {
        if (_charges[i])
            _feedbacks->Play(*this, "explosion", {.at = _charges[i]->GetPosition()});
        if (i + 1 == _charges.size())
            UpdateState();
        const Promise<> next = _calls->Wait(Clock::Game, Between);
        co_await next;
    }
    UpdateState();
}

void BossCampEntrance::OnTrailhandEnter(TrailhandEntity&)
{
    if (_state == BossCampEntranceState::Open && _open->IsActive() && !_levels->IsInScreenTransition())
        EnterCamp();
}

void BossCampEntrance::EnterCamp()
{
    const std::string level = _levels->FindLevelName(_biome, GameLevelType::BossArea);
    if (level.empty())
        return Log::Warning("The camp of {} leads nowhere: no level is set for it.", NameOf(_biome));
    _commands->EnterArea(level, GameLevelType::BossArea, _location).IgnoreErrors();
}
