// What belongs to the caves of the predators: their mouths in the open country, the way out, and the chest.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/config/RowName.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"

class CommandController;
class CurrencyAmountDisplay;
class Feedbacks;
class ManualInteractable;
class PredatorCaveService;

// The mouth of a cave. The hero comes back to its named place.
class PredatorCaveEntrance : public Component
{
public:
    static void Describe(Fields<PredatorCaveEntrance>& fields);

protected:
    void Start() override;

private:
    void Use();

    Needed<PredatorCaveService> _caves;
    RowName<"predatorCaveSettings"> _cave;
    TrailhandSpawnLocationId _location = TrailhandSpawnLocationId::None;
    Ref<GameObject> _freeVisuals, _adVisuals, _currencyVisuals; // one shows, by what the cave asks for
    Ref<CurrencyAmountDisplay> _price;
    Ref<ManualInteractable> _place;
};

// Open as soon as the fight is over. It waits for the chest.
class PredatorCaveExit : public Component
{
public:
    static void Describe(Fields<PredatorCaveExit>& fields);

protected:
    void Start() override;

private:
    void SetOpen(bool isOpen);
    void OnCaveFinished(const PredatorCaveFinishedEvent&) { SetOpen(true); }
    void Use();

    Needed<PredatorCaveService> _caves;
    Needed<EventManager> _events;
    Ref<GameObject> _openVisuals, _closedVisuals;
    Ref<ManualInteractable> _place;
};

// Gives the chest the wheel of its cave, and unlocks it with a victory.
class PredatorCaveChestController : public Component
{
protected:
    void Start() override;

private:
    void OnCaveFinished(const PredatorCaveFinishedEvent& event);
    void Rejoice();

    Needed<CommandController> _commands;
    Needed<Feedbacks> _feedbacks;
    Needed<PredatorCaveService> _caves;
    Needed<EventManager> _events;
};
