#include "game/hero/TrailhandInventoryController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/IfThere.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Haptics.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/input/InputService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"

void TrailhandInventoryController::Describe(Fields<TrailhandInventoryController>& fields)
{
    fields.Add<&TrailhandInventoryController::_secondsBetweenFullTexts>("secondsBetweenFullTexts", AtLeast(0));
}

void TrailhandInventoryController::OnContactEnter(const Contact& contact)
{
    if (auto* const item = contact.other.GetObject().Find<WorldItem>())
        _waiting.push_back(item);
}

void TrailhandInventoryController::OnContactExit(const Contact& contact)
{
    const auto* const item = contact.other.GetObject().Find<WorldItem>();
    for (auto* const list : {&_waiting, &_tooMuch})
        std::erase_if(*list, [item](const Ref<WorldItem>& each) { return !each || each.Get() == item; });
}

void TrailhandInventoryController::Update()
{
    if (!_input->IsPlayerInputEnabled())
        return;
    if (!_waiting.empty())
        for (const Ref<WorldItem>& item : std::exchange(_waiting, {}))
            if (item && item->CanBeCollected())
                Collect(*item);
    for (std::size_t i = _tooMuch.size(); i-- > 0;)
        if (const Ref<WorldItem> item = _tooMuch[i]; !item || _saddlebag->CanTake(item->GetStack()))
        {
            _tooMuch.erase(_tooMuch.begin() + static_cast<std::ptrdiff_t>(i));
            if (item && item->CanBeCollected())
                Collect(*item);
        }
}

void TrailhandInventoryController::Collect(WorldItem& item)
{
    if (!_saddlebag->CanTake(item.GetStack()))
    {
        LeaveBehind(item);
        return TellFull();
    }
    // What is on its way to him is no longer looked for.
    if (auto* const lootable = item.GetObject().FindInChildren<AutoLootable>(Search::All))
        lootable->SetLootable(false);
    item.FlyTo(GetObject(), IfThere<&TrailhandInventoryController::Take>(this));
}

void TrailhandInventoryController::LeaveBehind(WorldItem& item)
{
    if (std::ranges::find(_tooMuch, &item, &Ref<WorldItem>::Get) == _tooMuch.end())
        _tooMuch.emplace_back(&item);
}

void TrailhandInventoryController::Take(WorldItem& item)
{
    const ItemStack stack = item.GetStack();
    const bool isNew = item.GetReason() != ItemSpawnReason::InventoryDrop;
    const int left = _saddlebag->Add(stack, ItemTransactionReason::None, isNew);
    item.SetAmount(left);
    if (left > 0)
        LeaveBehind(item);
    const int taken = stack.amount - left;
    if (taken == 0)
        return;
    _events->Ask(TrailhandInfoToastRequestEvent{
        .text = std::string(_texts->Get(_items->GetInfo(stack.itemId).item->nameIdentifier)),
        .position = InfoToastPosition::Bottom,
        .amount = taken});
    _events->Ask(TriggerHapticsPresetEvent{HapticPreset::LightImpact});
}

void TrailhandInventoryController::TellFull()
{
    const double now = _clocks->Get(Clock::Game);
    if (now < _fullToldAt + static_cast<double>(_secondsBetweenFullTexts))
        return;
    _fullToldAt = now;
    const char* const key = _rewards->Has(AbstractRewardId::SuperSaddlebag) ? "TOAST_INVENTORY_FULL_EXTRA_SLOTS_BOUGHT"
                                                                            : "TOAST_INVENTORY_FULL";
    _events->Ask(TrailhandInfoToastRequestEvent{
        .text = std::string(_texts->Get(key)), .position = InfoToastPosition::Bottom, .size = 0.8f});
}
