#include "samples/BelongingsPage.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/config/BalanceDocument.hpp"
#include "game/config/IConfigService.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/playerdata/BelongingsServices.hpp"
#include "game/playerdata/currencies/PlayerCurrencyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/payment/PaymentService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/ui/ItemStackDisplay.hpp"

namespace
{
class SampleConfig : public IConfigService
{
public:
    explicit SampleConfig(const std::filesystem::path& content)
    {
        Problems problems;
        _config = Config::Read(JoinBalanceTables(content / "config", problems).value_or("{}"), "", problems);
        if (!_config)
            throw std::runtime_error("The balance cannot be read: " + problems.ToText());
    }
    const Config& GetConfig() const override { return *_config; }
    Promise<> Initialize() override { return Promise<>::Resolved(); }

private:
    std::unique_ptr<const Config> _config;
};

class SampleRecord : public IPlayerDataService
{
public:
    void Initialize() { playerBegins.Notify(); }
    PlayerData& GetPlayerData() override { return _record; }
    bool IsPlayerDataInitialized() const override { return true; }
    void SaveLocal() override {}
    Promise<> SaveToDevice() override { return Promise<>::Resolved(); }
    void SaveRemote() override {}
    bool SaveLocalNow() override { return true; }

private:
    PlayerData _record;
};

// The gallery shows none.
class NoVideos : public IRewardedVideos
{
public:
    bool IsAvailable() const override { return false; }
    std::optional<RewardedVideo> Show(const std::string&, const RewardCollection&) override { return {}; }
};

constexpr ItemId Gifts[] = {ItemId::Wood,  ItemId::Stone, ItemId::Hide_Common, ItemId::MeatSteak, ItemId::Axe2,
                            ItemId::Pick1, ItemId::Hat3,  ItemId::Jacket2,     ItemId::Boots1};
constexpr ItemSpecificType WornSlots[] = {ItemSpecificType::Hat,   ItemSpecificType::Jacket, ItemSpecificType::Boots,
                                          ItemSpecificType::Lasso, ItemSpecificType::Axe,    ItemSpecificType::Pick,
                                          ItemSpecificType::Weapon};

std::string Name(auto id)
{
    return std::string(NameOf(id));
}
} // namespace

void AddSamplePlayer(Scope& scope, const std::filesystem::path& content)
{
    scope.Make<SampleConfig, IConfigService>(content);
    scope.Bind<SampleRecord, IPlayerDataService>();
    scope.Bind<NoVideos, IRewardedVideos>();
    BindBelongings(scope);
    scope.Bind<LootService>();
}

void BelongingsPage::Describe(Fields<BelongingsPage>& fields)
{
    fields.Add<&BelongingsPage::_wornGrid>("worn");
    fields.Add<&BelongingsPage::_saddlebagGrid>("saddlebag");
    fields.Add<&BelongingsPage::_trunkGrid>("trunk");
    fields.Add<&BelongingsPage::_chest>("chest");
    fields.Add<&BelongingsPage::_rider>("rider");
    fields.Add<&BelongingsPage::_log>("log");
    fields.Add<&BelongingsPage::_money>("money");
    fields.Add<&BelongingsPage::_gear>("gear");
}

void BelongingsPage::Start()
{
    for (Button* const button : GetObject().FindAllInChildren<Button>(Search::All))
        button->tapped.Listen(*this, [this, button] { Press(button->GetObject().GetName()); });
    Listen();
    MakeCells();
}

// --- the log

void BelongingsPage::Listen()
{
    const auto hear = [this]<class Event>(std::type_identity<Event>, auto say) {
        _events->Listen<Event>(*this, [this, say](const Event& event) { Say(say(event)); });
    };
    hear(std::type_identity<ItemAssignedEvent>(), [](const auto& e) {
        return Name(e.slot.container) + " " + std::to_string(e.slot.index + 1) + ": +" + std::to_string(e.amountDelta) +
               " " + Name(e.itemId) + " (" + Name(e.type) + ")";
    });
    hear(std::type_identity<ItemRemovedEvent>(), [](const auto& e) {
        return Name(e.slot.container) + " " + std::to_string(e.slot.index + 1) + ": -" +
               std::to_string(e.removedAmount) + " " + Name(e.itemId) + " (" + Name(e.type) + ")";
    });
    hear(std::type_identity<ItemsPendingEvent>(),
         [](const auto& e) { return std::to_string(e.amount) + " " + Name(e.itemId) + " wait for room"; });
    hear(std::type_identity<EquipmentChangedEvent>(),
         [](const auto& e) { return Name(e.itemId) + (e.isEquipped ? " put on" : " taken off"); });
    hear(std::type_identity<ItemUpgradedEvent>(),
         [](const auto& e) { return Name(e.itemId) + " raised to level " + std::to_string(e.level + 1); });
    hear(std::type_identity<EquipmentUpgradedEvent>(),
         [](const auto& e) { return Name(e.itemId) + " raised to level " + std::to_string(e.level + 1); });
    hear(std::type_identity<ItemConsumedEvent>(), [](const auto& e) { return Name(e.itemId) + " eaten"; });
    hear(std::type_identity<CurrencyChangedEvent>(),
         [](const auto& e) { return Name(e.currency) + " " + std::to_string(e.GetDelta()); });
    _events->Listen<ItemDroppedEvent>(*this, [this](const ItemDroppedEvent& event) {
        Spawn({event.itemId, event.amount, event.level, _rider->GetPosition() + Vector2(-1, 0), event.reason});
    });
}

void BelongingsPage::Say(const std::string& line)
{
    _log->SetText(_lines.Add(line));
    _hasChanged = true;
}

// --- the slots

void BelongingsPage::AddCells(GameObject& grid, int count, const std::function<Place(int)>& placeOf)
{
    for (int number = 0; number < count; ++number)
    {
        GameObject& cell = _templates->Create("belongings-cell", &grid);
        cell.SetName(grid.GetName() + std::to_string(number + 1));
        _cells.push_back({&cell, placeOf(number)});
    }
}

void BelongingsPage::MakeCells()
{
    AddCells(*_wornGrid, std::size(WornSlots), [](int number) { return Place{{}, WornSlots[number]}; });
    for (const auto& [grid, container] :
         {std::pair(_saddlebagGrid, ItemContainerType::Saddlebag), std::pair(_trunkGrid, ItemContainerType::Trunk)})
        AddCells(*grid, static_cast<int>(_items->GetStacks(container).size()),
                 [container = container](int number) { return Place{{container, number}}; });
}

const ItemStack* BelongingsPage::FindStack(const Place& place) const
{
    return place.worn == ItemSpecificType::None ? _items->FindStack(place.slot) : _equipment->FindStack(place.worn);
}

void BelongingsPage::Update()
{
    if (std::exchange(_hasChanged, false))
        Show();
}

void BelongingsPage::Show()
{
    if (!FindStack(_chosen))
        _chosen = {};
    for (const Cell& cell : _cells)
    {
        const ItemStack* const stack = FindStack(cell.place);
        auto& picture = cell.object->Get<ItemStackDisplay>();
        if (const ItemInfo info = stack ? _items->GetInfo(stack->itemId) : ItemInfo())
            picture.Setup(*info.item, stack->amount, stack->level, true);
        else
            picture.Clear();
        cell.object->SetLocalScale(Vector2(cell.place == _chosen ? 1.15f : 1.0f));
    }
    _money->SetText(std::to_string(_currencies->GetAmount(Currency::Coins)) + " coins");
    _gear->SetText("Gear score " + std::to_string(_equipment->GetGearScore()));
}

void BelongingsPage::Tap(GameObject& cell)
{
    const auto tapped = std::ranges::find_if(_cells, [&](const Cell& known) { return known.object.Get() == &cell; });
    if (!FindStack(_chosen))
        _chosen = tapped->place;
    else
        Move(std::exchange(_chosen, {}), tapped->place);
    _hasChanged = true;
}

void BelongingsPage::Move(const Place& from, const Place& to)
{
    if (from.worn != ItemSpecificType::None)
        _equipment->Unequip(from.worn, to.slot);
    else if (to.worn != ItemSpecificType::None)
        _equipment->Equip(from.slot);
    else
        _items->Move(from.slot, to.slot);
}

// --- the buttons

void BelongingsPage::Press(const std::string& button)
{
    const Place chosen = _chosen;
    const ItemId gift = *_random->Pick(Gifts);
    if (button == "Grant")
        _rewards->Give({{{Currency::Coins, 500}},
                        {{gift, _items->GetInfo(gift).IsEquipment() ? 1 : 3}},
                        {{AbstractRewardId::BlueprintTool, 1}, {AbstractRewardId::BlueprintHat, 1}}},
                       {RewardChangeReason::Cheat});
    else if (button == "Split")
        _items->Split(chosen.slot);
    else if (button == "Upgrade")
        chosen.worn == ItemSpecificType::None ? _upgrades->Upgrade(chosen.slot) : _upgrades->Upgrade(chosen.worn);
    else if (button == "Buy")
        _uses->Buy(ItemId::Hat1, {Currency::Coins, 30}, {ItemContainerType::Saddlebag},
                   RewardChangeReason::VendorStore);
    else if (button == "Sell")
        _uses->Sell(chosen.slot, RewardChangeReason::VendorStore);
    else if (button == "Drop")
        _uses->Drop(chosen.slot);
    else if (button == "OpenChest")
        OpenChest();
    else if (button == "PickUp")
        PickUp();
    _hasChanged = true;
}

void BelongingsPage::OpenChest()
{
    for (const ItemId item : _loot->Roll("Chest_Prairies_Locked"))
        Spawn({.itemId = item, .position = _chest->GetPosition(), .isHopping = true, .isScattered = true});
}

void BelongingsPage::Spawn(const SpawnItemEvent& wanted)
{
    auto& item = _templates->Create<WorldItem>("world-item", &GetObject(), GetObject().ToLocal(wanted.position));
    item.Appear(wanted);
    _lying.push_back(&item);
}

void BelongingsPage::PickUp()
{
    std::erase_if(_lying, [](const Ref<WorldItem>& item) { return !item; });
    for (const Ref<WorldItem>& item : _lying)
        if (item->CanBeCollected())
            item->FlyTo(*_rider, [this](WorldItem& reached) {
                const bool isNew = reached.GetReason() != ItemSpawnReason::InventoryDrop;
                reached.SetAmount(_saddlebag->Add(reached.GetStack(), ItemTransactionReason::None, isNew));
            });
}
