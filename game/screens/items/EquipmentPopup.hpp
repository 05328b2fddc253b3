// What the hero wears, is able to and carries. Its parts fill themselves.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class CostButton;
class Localization;
class SaddlebagService;
class SettingsAssets;
class StatsService;
class StatVisuals;
class UiArrowHint;
struct StatInfoSettings;

class EquipmentPopup : public Popup<EquipmentPopupPayload>
{
};

// One more slot for the saddlebag, as long as there is one to buy.
class PurchaseSlotSaddlebag : public Component
{
public:
    static void Describe(Fields<PurchaseSlotSaddlebag>& fields);

protected:
    void Awake() override;
    void Update() override;

private:
    void OnUpgraded(const ItemContainerUpgradedEvent&);
    void Show();

    Needed<SaddlebagService> _saddlebag;
    Needed<EventManager> _events;
    Ref<CostButton> _button;
    Ref<UiArrowHint> _arrow; // for who came because the saddlebag is full, until he has bought
    bool _hasMoved = false;
};

// Rows that each show one of the hero's stats.
class EquipmentStatsDisplay : public Component
{
public:
    static void Describe(Fields<EquipmentStatsDisplay>& fields);
    void Construct() override;

protected:
    void Awake() override;

private:
    void OnStatChanged(const TrailhandStatChangedEvent& event);
    void ShowValue(StatVisuals& row, bool isAnimated) const;

    Needed<SettingsAssets> _assets;
    Needed<StatsService> _stats;
    const StatInfoSettings* _settings = nullptr;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    std::vector<Ref<StatVisuals>> _rows;
};
