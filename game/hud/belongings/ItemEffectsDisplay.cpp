#include "game/hud/belongings/ItemEffectsDisplay.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "game/core/time/CountdownTimer.hpp"
#include "game/ui/ItemStackDisplay.hpp"

void ItemEffectsDisplay::Awake()
{
    _events->AddListener<&ItemEffectsDisplay::OnApplied>(this);
}

void ItemEffectsDisplay::OnApplied(const ItemEffectsAppliedEvent& event)
{
    _templates->Create<ItemEffect>("item-effect", &GetObject()).Setup(event.itemId, event.timer);
}

void ItemEffect::Setup(ItemId itemId, CountdownTimer& timer)
{
    GetObject().Get<ItemStackDisplay>().SetupVisuals(itemId, 1);
    timer.countdownCompleted.AddListener<&ItemEffect::OnOver>(this);
}
