// What a player owns, to play with: tap a stack and then where it is to go, or a button for what is to be done with it.
// Beside it stands what the game says of each change.
#pragma once

#include "engine/base/Random.hpp"
#include "engine/ui/Pointer.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "samples/Gallery.hpp"

#include <filesystem>

class Templates;
class UiText;
class WorldItem;

// The player's services, with a record that ends with the gallery. Before the scope is composed.
void AddSamplePlayer(Scope& scope, const std::filesystem::path& content);

class BelongingsPage : public Component
{
public:
    static void Describe(Fields<BelongingsPage>& fields);

    void Tap(GameObject& cell);

protected:
    void Start() override;
    void Update() override;

private:
    // A slot of a container, or one that is worn.
    struct Place
    {
        ItemSlot slot;
        ItemSpecificType worn = ItemSpecificType::None;
        bool operator==(const Place&) const = default;
    };
    struct Cell
    {
        Ref<GameObject> object;
        Place place;
    };

    void Listen();
    void Say(const std::string& line);
    void AddCells(GameObject& grid, int count, const std::function<Place(int)>& placeOf);
    void MakeCells();
    void Show();
    const ItemStack* FindStack(const Place& place) const;
    void Move(const Place& from, const Place& to);
    void Press(const std::string& button);
    void OpenChest();
    void PickUp();
    void Spawn(const SpawnItemEvent& wanted);

    Needed<ItemsService> _items;
    Needed<ItemUseService> _uses;
    Needed<ItemUpgradesService> _upgrades;
    Needed<EquipmentService> _equipment;
    Needed<SaddlebagService> _saddlebag;
    Needed<RewardService> _rewards;
    Needed<LootService> _loot;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<EventManager> _events;
    Needed<IRandom> _random;
    Needed<Templates> _templates;

    Ref<GameObject> _wornGrid, _saddlebagGrid, _trunkGrid, _chest, _rider;
    Ref<UiText> _log, _money, _gear;
    std::vector<Cell> _cells;
    Place _chosen;
    SaidLines _lines{9};
    std::vector<Ref<WorldItem>> _lying;
    bool _hasChanged = true;
};

class BelongingsCell : public Component, public IPointerClick
{
public:
    void OnPointerClick(const PointerEvent&) override { GetObject().FindInParents<BelongingsPage>()->Tap(GetObject()); }
};
