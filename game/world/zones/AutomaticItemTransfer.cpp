#include "game/world/zones/AutomaticItemTransfer.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"
#include "game/playerdata/items/ItemsService.hpp"

namespace
{
constexpr float TimeBetweenItems = 0.2f, BounceTime = 0.3f;
}

void AutomaticItemTransfer::Describe(Fields<AutomaticItemTransfer>& fields)
{
    fields.Add<&AutomaticItemTransfer::_destination>("destination");
    fields.Add<&AutomaticItemTransfer::_emptiesSaddlebag>("emptiesSaddlebag");
    fields.Add<&AutomaticItemTransfer::_chest>("chest").Optional();
    fields.Add<&AutomaticItemTransfer::_receiver>("receiver").Optional();
    fields.Add<&AutomaticItemTransfer::_destinationAt>("destinationAt");
}

void AutomaticItemTransfer::OnTrailhandEnter(TrailhandEntity& trailhand)
{
    if (_emptiesSaddlebag)
        Transfer(ItemContainerType::Saddlebag, trailhand.GetObject());
}

bool AutomaticItemTransfer::Transfer(ItemContainerType from, GameObject& source, int stacks)
{
    const std::vector<ItemId> moved = _items->TransferAutoTransferItems(from, _destination, stacks);
    if (moved.empty())
        return false;
    if (_flying == 0)
    {
        Open(true);
        started.Notify();
    }
    float delay = 0;
    for (const ItemId item : moved)
    {
        Fly(item, source, delay);
        delay += TimeBetweenItems;
    }
    return true;
}

void AutomaticItemTransfer::Fly(ItemId item, GameObject& source, float delay)
{
    ++_flying;
    _flights->Show("flying-item", {.sprite = std::string(NameOf(item)),
                                   .source = &source,
                                   .target = &GetObject(),
                                   .targetOffset = _destinationAt,
                                   .delay = delay,
                                   .arrived = IfThere<&AutomaticItemTransfer::Bounce>(this),
                                   .ended = IfThere<&AutomaticItemTransfer::Arrive>(this)});
}

void AutomaticItemTransfer::Bounce()
{
    _feedbacks->Play(*this, "item-taken", {.at = GetObject().GetPosition()});
    _bounce.Complete(); // so that it keeps its size
    if (_receiver)
        _bounce = _tweens->Play(*this, PunchScale(*_receiver, {0.12f, -0.12f}, 4), BounceTime);
}

void AutomaticItemTransfer::Arrive()
{
    if (--_flying > 0)
        return;
    Open(false);
    finished.Notify();
}

void AutomaticItemTransfer::Open(bool isOpen)
{
    if (_chest)
        _chest->SetTrigger(isOpen ? "Open" : "Close");
}
