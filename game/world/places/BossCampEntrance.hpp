// The way into a gang's camp. Whoever brings enough dynamite and is well enough equipped blows it open, for good; from
// then on it leads to the boss, until he is beaten.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class AdventureService;
class CommandController;
class Config;
class DelayedCalls;
class EquipmentService;
class Feedbacks;
class ItemsService;
class LevelLoadingService;
class Localization;
class ManualInteractable;
class UiImage;
class UiText;
struct BossAreaRow;

DEFINE_ENUM(BossCampEntranceState, Locked, Open, Closed);

class BossCampEntrance : public Component, public ITrailhandTrigger
{
public:
    static void Describe(Fields<BossCampEntrance>& fields);

    // Into the open gap.
    void OnTrailhandEnter(TrailhandEntity& trailhand) override;

protected:
    void Start() override;

private:
    Refusal CanOpen() const;
    void TryOpen();
    Promise<> BlowUp();
    void EnterCamp();
    void UpdateState();
    void ShowNeeds();

    Needed<AdventureService> _adventure;
    Needed<const Config> _config;
    Needed<ItemsService> _items;
    Needed<EquipmentService> _equipment;
    Needed<LevelLoadingService> _levels;
    Needed<CommandController> _commands;
    Needed<Feedbacks> _feedbacks;
    Needed<DelayedCalls> _calls;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;

    BiomeId _biome = BiomeId::None;
    TrailhandSpawnLocationId _location = TrailhandSpawnLocationId::None; // where he comes back to
    Ref<GameObject> _locked, _open, _closed, _sign; // what stands there in each state; what says whose camp it is
    Ref<ManualInteractable> _plunger;
    std::vector<Ref<GameObject>> _charges; // go up one after another
    Ref<UiImage> _itemIcon;
    Ref<UiText> _name, _itemText, _gearText;
    Ref<GameObject> _hasItems, _hasGear; // beside what he has enough of

    const BossAreaRow* _row = nullptr;
    BossCampEntranceState _state = BossCampEntranceState::Locked;
};
