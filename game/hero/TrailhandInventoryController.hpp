// The hero picks up what he rides over: it flies to him, and goes into the saddlebag. While the player cannot act it
// waits, and is taken after that if it still lies under him; so does what there is no room for, until there is.
#pragma once

#include "engine/physics/ContactListener.hpp"
#include "engine/scene/Component.hpp"

class Clocks;
class EventManager;
class InputService;
class ItemsService;
class Localization;
class RewardService;
class SaddlebagService;
class WorldItem;

class TrailhandInventoryController : public Component, public ContactListener
{
public:
    static void Describe(Fields<TrailhandInventoryController>& fields);

    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

    // That nothing more fits into the saddlebag. Not again for a moment.
    void TellFull();

protected:
    void Update() override;

private:
    void Collect(WorldItem& item);
    void Take(WorldItem& item);
    void LeaveBehind(WorldItem& item);

    Needed<ItemsService> _items;
    Needed<SaddlebagService> _saddlebag;
    Needed<RewardService> _rewards;
    Needed<const InputService> _input;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    Needed<const Clocks> _clocks;

    float _secondsBetweenFullTexts = 2;
    double _fullToldAt = -1e9;
    std::vector<Ref<WorldItem>> _waiting; // in the order he came upon them
    std::vector<Ref<WorldItem>> _tooMuch; // under him, without room for them
};
