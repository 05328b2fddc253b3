#include "game/hud/belongings/ItemEffectsDisplay.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiImage.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/core/time/CountdownTimer.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/ui/ItemStackDisplay.hpp"
#include "game/ui/StatInfoSettings.hpp"

void ItemEffectsDisplay::Awake()
{
    _events->AddListener<&ItemEffectsDisplay::OnApplied>(this);
}

void ItemEffectsDisplay::OnApplied(const ItemEffectsAppliedEvent& event)
{
    _templates->Create<ItemEffect>("item-effect", &GetObject()).Setup(event.itemId, event.timer);
}

void ItemEffect::Describe(Fields<ItemEffect>& fields)
{
    fields.Add<&ItemEffect::_stat>("stat");
}

void ItemEffect::Setup(ItemId itemId, CountdownTimer& timer)
{
    const auto& stats = _settings->Get<StatInfoSettings>().stats;
    const ConsumableRow* const drink = _items->GetInfo(itemId).consumable;
    const auto raised = drink ? ToInternalStatId(drink->statModifier.trailhandStatId) : InternalStatId::None;
    if (const StatInfo* const info = stats.Find(raised))
        _stat->SetSprite(info->icon.name);
    GetObject().Get<ItemStackDisplay>().SetupVisuals(itemId, 1);
    timer.countdownCompleted.AddListener<&ItemEffect::OnOver>(this);
}
