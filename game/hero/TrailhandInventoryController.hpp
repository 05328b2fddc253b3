// The hero picks up what he rides over: it flies to him, and goes into the saddlebag. While the player cannot act it
// waits, and is taken after that if it still lies under him.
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
    void Construct(ItemsService& items, SaddlebagService& saddlebag, RewardService& rewards, InputService& input,
                   Localization& texts, EventManager& events, Clocks& clocks);
    static void Describe(Fields<TrailhandInventoryController>& fields);
    static void Enter(ComponentTypes& types);

    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

protected:
    void Update() override;

private:
    void Collect(WorldItem& item);
    void Take(WorldItem& item);
    void TellFull();

    ItemsService* _items = nullptr;
    SaddlebagService* _saddlebag = nullptr;
    RewardService* _rewards = nullptr;
    const InputService* _input = nullptr;
    const Localization* _texts = nullptr;
    EventManager* _events = nullptr;
    const Clocks* _clocks = nullptr;

    float _secondsBetweenFullTexts = 2;
    double _fullToldAt = -1e9;
    std::vector<Ref<WorldItem>> _waiting; // in the order he came upon them
};
