// The windows about the player's belongings.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/core/popups/BasePopup.hpp"

class CostButton;
class Localization;
class SaddlebagService;
class SettingsAssets;
class StatsService;
class StatVisuals;
struct StatInfoSettings;

// Saddlebag and trunk. With a single finger only, so that nothing is carried in two ways.
class InventoryPopup : public BasePopup
{
public:
    static void Enter(ComponentTypes& types);
    static void Describe(Fields<InventoryPopup>&) {}
    void Construct(EventManager& events) { _events = &events; }

protected:
    void OnShow() override { _oneFinger = BlockInput(*_events, InputType::MultiTouch, "the bags are open"); }
    void OnHide() override { _oneFinger.Release(); }

private:
    EventManager* _events = nullptr;
    Hold _oneFinger;
};

// What the hero wears, is able to and carries. Its parts fill themselves.
class EquipmentPopup : public Popup<EquipmentPopupPayload>
{
public:
    static void Enter(ComponentTypes& types);
    static void Describe(Fields<EquipmentPopup>&) {}
    void Construct() {}
};

// One more slot for the saddlebag, as long as there is one to buy.
class PurchaseSlotSaddlebag : public Component
{
public:
    static void Describe(Fields<PurchaseSlotSaddlebag>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(SaddlebagService& saddlebag, EventManager& events);

protected:
    void Awake() override;

private:
    void OnUpgraded(const ItemContainerUpgradedEvent&);
    void Show();

    SaddlebagService* _saddlebag = nullptr;
    EventManager* _events = nullptr;
    Ref<CostButton> _button;
    Ref<GameObject> _arrow; // for who came because the saddlebag is full, until he has bought
};

// Rows that each show one of the hero's stats.
class EquipmentStatsDisplay : public Component
{
public:
    static void Describe(Fields<EquipmentStatsDisplay>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(StatsService& stats, SettingsAssets& settings, const Localization& texts, EventManager& events);

protected:
    void Awake() override;

private:
    void OnStatChanged(const TrailhandStatChangedEvent& event);
    void ShowValue(StatVisuals& row, bool isAnimated) const;

    StatsService* _stats = nullptr;
    const StatInfoSettings* _settings = nullptr;
    const Localization* _texts = nullptr;
    EventManager* _events = nullptr;
    std::vector<Ref<StatVisuals>> _rows;
};
