#include "game/screens/crafting/BuildingUpgradePopup.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/contracts/Camera.hpp"
#include "game/core/format/ChangeFormatter.hpp"
#include "game/core/format/NumberFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hud/CurrencyDisplay.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "game/progression/buildings/CurrencyPassiveFarmingService.hpp"
#include "game/ui/BuildingLooks.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/ui/RecipeIngredientDisplay.hpp"
#include "game/ui/RecipeTrackSelector.hpp"

void BuildingUpgradePopup::Describe(Fields<BuildingUpgradePopup>& fields)
{
    using P = BuildingUpgradePopup;
    fields.Add<&P::_states>("states");
    fields.Add<&P::_name>("name");
    fields.Add<&P::_header>("header");
    fields.Add<&P::_icon>("icon");
    fields.Add<&P::_level>("level");
    fields.Add<&P::_income>("income");
    fields.Add<&P::_rateCurrency>("rateCurrency");
    fields.Add<&P::_rate>("rate");
    fields.Add<&P::_capacity>("capacity");
    fields.Add<&P::_capacityText>("capacityText");
    fields.Add<&P::_ingredients>("ingredients");
    fields.Add<&P::_track>("track");
    fields.Add<&P::_upgrade>("upgrade");
    fields.Add<&P::_locks>("locks");
    fields.Add<&P::_behind>("behind");
    fields.Add<&P::_behindPictures>("behindPictures");
    fields.Add<&P::_purse>("purse");
    fields.Add<&P::_upgradeEffect>("upgradeEffect");
}

void BuildingUpgradePopup::OnShow()
{
    const BuildingId building = GetPayload().buildingId;
    if (!_buildings->FindCurrentLevel(building))
        return Hide();
    Fill();
    _farms->Collect(NameOf(building), RewardChangeReason::OfflineIncomeManual);
    _events->AddListener<&BuildingUpgradePopup::OnUpgraded>(this);
    ListenTo<ProgressionLevelUpEvent>(*_events, *this, &BuildingUpgradePopup::Fill);
    // However near it is, so that it glides there.
    _events->Ask(SetCameraTargetEvent{
        .target = GetPayload().cameraTarget, .speed = 0, .maxTime = CameraMovementTime, .waitsForPopups = false});
    _events->Raise(BuildingUpgradePopupShowEvent{building});
}

void BuildingUpgradePopup::OnHide()
{
    _events->Ask(RemoveCameraTargetEvent{.target = GetPayload().cameraTarget,
                                         .delay = _isUpgraded ? TimeToWaitBeforeStartCameraMovement : 0});
}

// What earns goes on to its next level; anything else has said all it has to say.
void BuildingUpgradePopup::OnUpgraded(const BuildingUpgradedEvent& event)
{
    if (event.buildingId != GetPayload().buildingId)
        return;
    _isUpgraded = true;
    if (GetEarned() == Currency::None)
        return Hide();
    _feedbacks->Play(*this, _upgradeEffect, {.at = {}, .object = _header.Get()});
    Fill();
}

Currency BuildingUpgradePopup::GetEarned() const
{
    const BuildingRow* const row = _buildings->FindBuilding(GetPayload().buildingId);
    return row ? row->currencyPassiveFarming : Currency::None;
}

BuildingUpgradeState BuildingUpgradePopup::GetState(const BuildingUpgradeRow& level) const
{
    if (_buildings->IsBuildingInMaxLevel(level.buildingId))
        return BuildingUpgradeState::TopLevel;
    if (level.IsFree())
        return BuildingUpgradeState::LevelUpToUpgrade;
    return _buildings->IsBuildingUpgradeLocked(level) ? BuildingUpgradeState::LevelLocked : BuildingUpgradeState::Open;
}

void BuildingUpgradePopup::Fill()
{
    const BuildingId building = GetPayload().buildingId;
    const BuildingUpgradeRow* const level = _buildings->FindCurrentLevel(building);
    if (!level)
        return Hide();
    _name->SetKey(_buildings->GetBuildingNameIdentifier(building));
    ShowHeader(*level);
    _ingredients->Show(level->upgradeIngredients);
    _track->Setup({.buildingId = building});
    _upgrade->Setup(
        _buildings->GetTerms(building).cost, [this, building] { _buildings->Upgrade(building); },
        std::string(_texts->Get(level->actionIdentifier)));
    for (const Ref<LevelLockDisplay>& lock : _locks)
        lock->Setup(level->levelLock);
    const Currency paid = level->upgradePrice.currency, shown = paid != Currency::None ? paid : GetEarned();
    _purse->GetObject().SetActive(shown != Currency::None); // what waits for a level takes no money
    if (shown != Currency::None)
        _purse->SetCurrency(shown);
    _states->SetState(GetState(*level));
}

void BuildingUpgradePopup::ShowHeader(const BuildingUpgradeRow& level)
{
    const BuildingLook* const look = _settings->Get<BuildingLooks>().looks.Find(level.buildingId);
    const BuildingHeader* const header = look ? look->FindHeader(level.buildingLevel) : nullptr;
    ShowBehind(look ? *look : BuildingLook());
    if (_plate)
        _plate->Destroy();
    if (header)
    {
        _plate = &_templates->Create(header->plate, _header.Get());
        _plate->SetSiblingIndex(0);
        _plate->Get<BuildingTitleHeaderBackplate>().SetupBackplateColours(header->main, header->secondary);
        _level->SetColour(header->main);
    }
    _icon->Setup(level.upgradeSprite);
    _level->SetText(std::to_string(level.buildingLevel));
    _level->GetObject().GetParent()->SetActive(level.buildingLevel > 0); // else it is still to be built
    ShowIncome(level, GetEarned(), header);
}

void BuildingUpgradePopup::ShowBehind(const BuildingLook& look)
{
    std::vector<std::string> sprites;
    if (const SpawnerRow* const spawner = _config->spawners.Find(look.behind.id))
        for (const std::string& each : spawner->populationDataList)
            if (const PopulationRow* const animal = _config->populations.Find(each))
                sprites.push_back(CattleEntity::GetCattleUIPrefabName(animal->nonPlayerEntityId));
    if (!look.alsoBehind.name.empty())
        sprites.push_back(look.alsoBehind.name);
    _behind->SetActive(!sprites.empty());
    for (std::size_t i = 0; i < _behindPictures.size(); ++i)
    {
        _behindPictures[i]->GetObject().GetParent()->SetActive(i < sprites.size());
        if (i < sprites.size())
            _behindPictures[i]->Setup(sprites[i]);
    }
}

void BuildingUpgradePopup::ShowIncome(const BuildingUpgradeRow& level, Currency currency, const BuildingHeader* header)
{
    _income->SetActive(currency != Currency::None);
    _rateCurrency->UpdateCurrency(currency);
    _capacity->UpdateCurrency(currency);
    const BuildingUpgradeRow* const next = _config->FindLevel(level.buildingId, level.buildingLevel + 1);
    const BuildingUpgradeRow& then = next ? *next : level;
    _rate->SetText(FormatChange(FormatNumber(*_texts, level.currencyPassiveFarmingIncomePerMinute),
                                FormatNumber(*_texts, then.currencyPassiveFarmingIncomePerMinute)) +
                   "/" + std::string(_texts->Get("STR_MIN")));
    _capacityText->SetText(
        FormatChange(std::to_string(level.currencyPassiveFarmingMax), std::to_string(then.currencyPassiveFarmingMax)));
    if (header)
        _rate->SetColour(header->stats);
}
