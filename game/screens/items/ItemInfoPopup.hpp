// The plate of an item: what it is and does, whether that is better than what the hero wears, and what can be done with
// it here. It goes on showing the item while that is raised level by level.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/playerdata/record/ItemStack.hpp"

class Animator;
class Button;
class Config;
class CostButton;
class CurrencyAmountDisplay;
class EquipmentService;
class GameplayManagementService;
class IGameActionsService;
class IPlayerCurrencyService;
class ItemsService;
class ItemStackDisplay;
class ItemUpgradesService;
class ItemUseService;
class LevelLockDisplay;
class LevelProgressionService;
class Localization;
class LocalizedText;
class PlayerJourneyService;
class RecipeGameplayUIService;
class RecipeIngredientDisplay;
class RectTransform;
class StatVisualsListDisplay;
class UiArrowHint;
class UiText;
class VendorStoreService;
struct EquipmentData;
struct ItemInfo;

// The half of the plate that describes. The workshop has it too.
class ItemInfoDisplay : public Component
{
public:
    static void Describe(Fields<ItemInfoDisplay>& fields);

    // Compared with what is worn, unless that is the item itself. What can be raised here says what that brings.
    void Setup(const ItemStack& stack, bool isCompared, bool canRaise = false);
    int CountStats() const { return _stats; }

private:
    Needed<ItemsService> _items;
    Ref<LocalizedText> _name, _description;
    Ref<ItemStackDisplay> _picture;
    Ref<GameObject> _gearScore;
    Ref<UiText> _gearScoreText;
    Ref<UiText> _gearScoreGain; // "+2", by the next level
    Ref<StatVisualsListDisplay> _statList;
    int _stats = 0;
};

// What the next level takes, and the button for it.
class UpgradeItemButton : public Component
{
public:
    static void Describe(Fields<UpgradeItemButton>& fields);

    // At the last level it says so. `canTeach`: nothing else on the plate has an arrow.
    void Setup(const ItemStack& stack, bool canTeach, std::function<void()> upgrade);

private:
    Needed<ItemUpgradesService> _upgrades;
    Needed<const EquipmentData> _record;
    Needed<const Localization> _texts;
    Ref<RecipeIngredientDisplay> _money, _blueprints;
    Ref<CostButton> _button;
    Ref<GameObject> _ready, _maxed;
    Ref<UiArrowHint> _arrow;
};

class ItemInfoPopup : public Popup<ItemInfoPopupPayload>
{
public:
    static void Describe(Fields<ItemInfoPopup>& fields);

protected:
    void OnShow() override;

private:
    using Action = ItemInfoPopupMainAction;

    void OnAssigned(const ItemAssignedEvent& event);
    void ShowUpgrade();

    bool IsWorn() const { return GetPayload().mainAction == Action::Unequip; }
    ItemInfo GetInfo() const;
    // As the record has it now; what lies nowhere is described as it comes.
    ItemStack GetStack() const;
    int CountToBuy() const;
    ItemContainerType GetOther() const;

    void Setup();
    void ShowMainButton(const ItemStack& stack);
    std::string GetMainText() const;
    CurrencyAmount GetPrice(const ItemStack& stack) const;
    bool CanAct(const ItemStack& stack) const;

    void Act();
    Refusal DoMainAction();
    Refusal Transfer();
    Refusal TakeOff();
    void AskToDiscard();
    void Split();
    void Upgrade();
    Refusal SayFull(ItemContainerType container);

    Needed<ItemsService> _items;
    Needed<ItemUseService> _uses;
    Needed<GameplayManagementService> _gameplay;
    Needed<ItemUpgradesService> _upgrades;
    Needed<EquipmentService> _equipment;
    Needed<VendorStoreService> _store;
    Needed<const IPlayerCurrencyService> _currencies;
    Needed<const PlayerJourneyService> _journey;
    Needed<const RecipeGameplayUIService> _pins;
    Needed<LevelProgressionService> _levels;
    Needed<IGameActionsService> _actions;
    Needed<const Config> _config;
    Needed<const EquipmentData> _record;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;

    Ref<RectTransform> _plate;
    Ref<ItemInfoDisplay> _info;
    Ref<UpgradeItemButton> _upgrade;
    Ref<GameObject> _buttons, _mainArrow;
    Ref<Button> _main, _discard, _split;
    Ref<Button> _takeOff; // in place of the main one, and quieter: who taps what he wears mostly wants to raise it
    Ref<UiText> _mainText;
    Ref<CurrencyAmountDisplay> _price;
    Ref<LevelLockDisplay> _lock;
    std::vector<Ref<GameObject>> _raised; // hop when it has reached its next level
    std::vector<Tween> _hops;
    Ref<Animator> _sparks;
};
