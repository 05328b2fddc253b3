// The window of a building: what it earns, what its next level takes, and the button that builds it. The camera looks
// at the building beside it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/core/popups/BasePopup.hpp"

class AddressableImage;
class BuildingsService;
class CostButton;
class CurrencyAmountDisplay;
class CurrencyDisplay;
class CurrencyPassiveFarmingService;
class LevelLockDisplay;
class LocalizedText;
class Localization;
class RecipeIngredientList;
class RecipeTrackSelector;
class SettingsAssets;
class Templates;
class UiStates;
class UiText;
struct BuildingHeader;
struct BuildingUpgradeRow;

// LevelLocked has a price and waits for the hero's level; LevelUpToUpgrade then comes by itself.
DEFINE_ENUM(BuildingUpgradeState, Open, LevelLocked, LevelUpToUpgrade, TopLevel);

class BuildingUpgradePopup : public Popup<BuildingUpgradePopupPayload>
{
public:
    static void Describe(Fields<BuildingUpgradePopup>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(BuildingsService& buildings, CurrencyPassiveFarmingService& farms, SettingsAssets& settings,
                   Templates& templates, const Localization& texts, Feedbacks& feedbacks, EventManager& events);

protected:
    void OnShow() override;
    void OnHide() override;

private:
    static constexpr float CameraMovementTime = 1;
    static constexpr float TimeToWaitBeforeStartCameraMovement = 1; // after an upgrade: it is worth a look

    void OnUpgraded(const BuildingUpgradedEvent& event);
    void OnLevelUp(const ProgressionLevelUpEvent&) { Fill(); }
    void Fill();
    void ShowHeader(const BuildingUpgradeRow& level);
    void ShowIncome(const BuildingUpgradeRow& level, Currency currency, const BuildingHeader* header);
    BuildingUpgradeState GetState(const BuildingUpgradeRow& level) const;
    Currency GetEarned() const;

    BuildingsService* _buildings = nullptr;
    CurrencyPassiveFarmingService* _farms = nullptr;
    SettingsAssets* _settings = nullptr;
    Templates* _templates = nullptr;
    const Localization* _texts = nullptr;
    Feedbacks* _feedbacks = nullptr;
    EventManager* _events = nullptr;

    Ref<UiStates> _states;
    Ref<LocalizedText> _name;
    Ref<GameObject> _header, _income;
    Ref<AddressableImage> _icon;
    Ref<UiText> _level, _rate;
    Ref<CurrencyAmountDisplay> _rateCurrency, _capacity;
    Ref<RecipeIngredientList> _ingredients;
    Ref<RecipeTrackSelector> _track;
    Ref<CostButton> _upgrade;
    std::vector<Ref<LevelLockDisplay>> _locks;
    Ref<CurrencyDisplay> _purse;
    NameIn<Feedbacks> _upgradeEffect;

    Ref<GameObject> _plate;
    bool _isUpgraded = false; // since it was opened
};
