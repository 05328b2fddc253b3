#include "game/world/buildings/UpgradeableBuilding.hpp"

#include "engine/assets/AddressablesService.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Popups.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"

void BuildingUpgrade::Describe(Fields<BuildingUpgrade>& fields)
{
    fields.Add<&BuildingUpgrade::_overhead>("overhead");
    fields.Add<&BuildingUpgrade::_gateway>("gateway").Optional();
}

void UpgradeableBuilding::Describe(Fields<UpgradeableBuilding>& fields)
{
    fields.Add<&UpgradeableBuilding::_building>("building");
    fields.Add<&UpgradeableBuilding::_otherwise>("otherwise");
    fields.Add<&UpgradeableBuilding::_cameraTarget>("cameraTarget");
    fields.Add<&UpgradeableBuilding::_place>("place");
    fields.Add<&UpgradeableBuilding::_overhead>("overhead");
}

void UpgradeableBuilding::Awake()
{
    _events->AddListener<&UpgradeableBuilding::OnUpgraded>(this);
    _place->used.AddListener<&UpgradeableBuilding::Use>(this);
    UpdateInteractable();
    Appear().IgnoreErrors();
}

void UpgradeableBuilding::Use()
{
    _events->Ask(OpenPopup(BuildingUpgradePopupPayload{_building, _cameraTarget}));
}

void UpgradeableBuilding::UpdateInteractable()
{
    const BuildingRow* const row = _buildings->FindBuilding(_building);
    _place->canInteract = row && _buildings->FindCurrentLevel(_building) &&
                          !(row->disableInteractionWhenFullyUpgraded && _buildings->IsBuildingInMaxLevel(_building));
}

void UpgradeableBuilding::OnUpgraded(const BuildingUpgradedEvent& event)
{
    if (event.buildingId != _building)
        return;
    UpdateInteractable();
    Grow().IgnoreErrors();
}

// --- looks

// The level is not seen before it stands.
Promise<> UpgradeableBuilding::Appear()
{
    const Hold cover = _levels->RegisterLevelDependency();
    const Promise<> shown = ShowLook(_buildings->FindLook(_building));
    co_await shown;
    if (!_look && !_otherwise.name.empty())
        Replace(_otherwise.name);
}

// Nobody does anything until it stands and the dust has settled.
Promise<> UpgradeableBuilding::Grow()
{
    const Hold block = BlockInput(*_events, InputType::All, "a building grows");
    const Promise<> shown = ShowLook(_buildings->FindLook(_building));
    co_await shown;
    const Promise<> settled =
        _feedbacks->Play(*this, "building-upgraded", {.at = GetObject().GetPosition(), .object = _look.Get()})
            .WhenOver();
    co_await settled;
}

// One that cannot be loaded leaves the building as it stood.
Promise<> UpgradeableBuilding::ShowLook(std::string look)
{
    if (look.empty() || look == _lookName)
        co_return;
    try
    {
        const Promise<AssetHandle<const Prototype>> loading = _assets->LoadAsset(TemplateName{look});
        co_await loading;
        if (look == _buildings->FindLook(_building)) // it may have grown meanwhile
            Replace(look);
    }
    catch (const OwnerIsGone&)
    {
        throw;
    }
    catch (const std::exception& error)
    {
        Log::Warning("{} stays as it was, its look \"{}\" cannot be shown: {}", NameOf(_building), look, error.what());
    }
}

void UpgradeableBuilding::Replace(const std::string& look)
{
    const Ref<GameObject> former = _look;
    _look = &_templates->Create(TemplateName(look), &GetObject());
    _lookName = look;
    _look->SetSiblingIndex(0);
    if (const BuildingUpgrade* const upgrade = _look->Find<BuildingUpgrade>())
        _overhead->SetLocalPosition(upgrade->GetOverhead());
    _gameplay->UpdatePaths(*_look);
    if (former)
    {
        _gameplay->UpdatePaths(*former);
        former->SetActive(false);
        former->Destroy();
    }
    lookChanged.Notify();
}
