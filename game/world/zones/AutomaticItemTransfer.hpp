// Takes what goes home by itself out of one container into another, and shows it fly there: from the hero's saddlebag
// as he comes to a trunk, from the mule as it unloads. A chest opens meanwhile.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Items.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class Animator;
class Feedbacks;
class FlyUIElementService;
class ItemsService;

class AutomaticItemTransfer : public Component, public ITrailhandTrigger
{
public:
    static constexpr int AllStacks = std::numeric_limits<int>::max();

    static void Describe(Fields<AutomaticItemTransfer>& fields);

    void SetDestination(ItemContainerType destination) { _destination = destination; }
    // False if nothing moved. The items are there at once; what flies is only their picture.
    bool Transfer(ItemContainerType from, GameObject& source, int stacks = AllStacks);

    Signal<> started;
    Signal<> finished; // the last one has arrived

    void OnTrailhandEnter(TrailhandEntity& trailhand) override;

private:
    void Fly(ItemId item, GameObject& source, float delay);
    void Bounce();
    void Arrive();
    void Open(bool isOpen);

    Needed<ItemsService> _items;
    Needed<FlyUIElementService> _flights;
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    ItemContainerType _destination = ItemContainerType::None;
    bool _emptiesSaddlebag = false; // when the hero comes
    Ref<Animator> _chest;
    Ref<GameObject> _receiver; // gives a little under each item
    Tween _bounce;
    Vector2 _destinationAt{0, 0.5f}; // from its object
    int _flying = 0;
};
