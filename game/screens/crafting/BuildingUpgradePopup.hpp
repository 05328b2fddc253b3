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
class Config;
class CostButton;
class CurrencyAmountDisplay;
class CurrencyDisplay;
class CurrencyPassiveFarmingService;
class LevelLockDisplay;
class Localization;
class LocalizedText;
class RecipeIngredientList;
class RecipeTrackSelector;
class SettingsAssets;
class Templates;
class UiStates;
class UiText;
struct BuildingHeader;
struct BuildingLook;
struct BuildingUpgradeRow;

// LevelLocked has a price and waits for the hero's level; LevelUpToUpgrade then comes by itself.
DEFINE_ENUM(BuildingUpgradeState, Open, LevelLocked, LevelUpToUpgrade, TopLevel);

class BuildingUpgradePopup : public Popup<BuildingUpgradePopupPayload>
{
public:
    static void Describe(Fields<BuildingUpgradePopup>& fields);

protected:
    void OnShow() override;
    void OnHide() override;

private:
    static constexpr float CameraMovementTime = 1;
    static constexpr float TimeToWaitBeforeStartCameraMovement = 1; // after an upgrade: it is worth a look

    void OnUpgraded(const BuildingUpgradedEvent& event);
    void Fill();
    void ShowHeader(const BuildingUpgradeRow& level);
    void ShowBehind(const BuildingLook& look);
    void ShowIncome(const BuildingUpgradeRow& level, Currency currency, const BuildingHeader* header);
    BuildingUpgradeState GetState(const BuildingUpgradeRow& level) const;
    Currency GetEarned() const;

    Needed<BuildingsService> _buildings;
    Needed<CurrencyPassiveFarmingService> _farms;
    Needed<const Config> _config;
    Needed<SettingsAssets> _settings;
    Needed<Templates> _templates;
    Needed<const Localization> _texts;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;

    Ref<UiStates> _states;
    Ref<LocalizedText> _name;
    Ref<GameObject> _header, _income;
    Ref<AddressableImage> _icon;
    Ref<UiText> _level, _rate, _capacityText;
    Ref<CurrencyAmountDisplay> _rateCurrency, _capacity;
    Ref<RecipeIngredientList> _ingredients;
    Ref<RecipeTrackSelector> _track;
    Ref<CostButton> _upgrade;
    std::vector<Ref<LevelLockDisplay>> _locks;
    Ref<GameObject> _behind; // what a gate waits with, picture by picture
    std::vector<Ref<AddressableImage>> _behindPictures;
    Ref<CurrencyDisplay> _purse;
    NameIn<Feedbacks> _upgradeEffect;

    Ref<GameObject> _plate;
    bool _isUpgraded = false; // since it was opened
};
