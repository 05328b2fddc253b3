#include "game/world/zones/AutomaticItemTransfer.hpp"

#include "engine/motion/Animator.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/playerdata/items/ItemsService.hpp"

namespace
{
constexpr float TimeBetweenItems = 0.2f, FlightTime = 0.7f, FadeTime = 0.2f, BounceTime = 0.3f;
}

void AutomaticItemTransfer::Describe(Fields<AutomaticItemTransfer>& fields)
{
    fields.Add<&AutomaticItemTransfer::_destination>("destination");
    fields.Add<&AutomaticItemTransfer::_emptiesSaddlebag>("emptiesSaddlebag");
    fields.Add<&AutomaticItemTransfer::_chest>("chest");
    fields.Add<&AutomaticItemTransfer::_receiver>("receiver");
    fields.Add<&AutomaticItemTransfer::_destinationAt>("destinationAt");
}

void AutomaticItemTransfer::Construct(ItemsService& items, ObjectPools& pools, Tweens& tweens)
{
    _items = &items;
    _pools = &pools;
    _tweens = &tweens;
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
    GameObject& picture = _pools->Take("flying-item", source.GetPosition());
    picture.Get<SpriteRenderer>().SetSprite(NameOf(item));
    picture.SetLocalScale(Vector2(0));
    const Vector2 there = GetObject().GetPosition() + _destinationAt;
    _tweens
        ->Play(*this, Sequence()
                          .Call([this, from = Ref<GameObject>(&source), shown = Ref<GameObject>(&picture)] {
                              if (from && shown)
                                  shown->SetPosition(from->GetPosition());
                          })
                          .Append(MoveToWorld(picture, there), FlightTime, Ease::InSine)
                          .Join(ScaleTo(picture, 1), FlightTime / 2, Ease::OutBack)
                          .Call([this] { Bounce(); })
                          .Append(ScaleTo(picture, 0), FadeTime)
                          .Call([this, shown = Ref<GameObject>(&picture)] {
                              if (shown)
                                  _pools->Return(*shown);
                              Arrive();
                          }))
        .After(delay);
}

void AutomaticItemTransfer::Bounce()
{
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
