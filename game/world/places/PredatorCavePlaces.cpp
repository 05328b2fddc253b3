#include "game/world/places/PredatorCavePlaces.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Scene.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/config/settings/CameraSettings.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/PredatorCaveService.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/world/places/LuckySpinnerInteractable.hpp"

namespace
{
constexpr float ChestView = 8; // world units high
}

// --- in

void PredatorCaveEntrance::Describe(Fields<PredatorCaveEntrance>& fields)
{
    fields.Add<&PredatorCaveEntrance::_cave>("cave");
    fields.Add<&PredatorCaveEntrance::_location>("location");
    fields.Add<&PredatorCaveEntrance::_freeVisuals>("freeVisuals");
    fields.Add<&PredatorCaveEntrance::_adVisuals>("adVisuals");
    fields.Add<&PredatorCaveEntrance::_currencyVisuals>("currencyVisuals");
    fields.Add<&PredatorCaveEntrance::_price>("price");
    fields.Add<&PredatorCaveEntrance::_place>("place");
}

void PredatorCaveEntrance::Start()
{
    const PredatorCaveRow* const row = _caves->FindCave(_cave.id);
    if (!row)
    {
        Log::Warning("The cave {} is not there: the balance does not know it.", _cave.id);
        return GetObject().SetActive(false);
    }
    const CaveEntranceMode mode = PredatorCaveService::GetEntranceMode(*row);
    _freeVisuals->SetActive(mode == CaveEntranceMode::Free);
    _adVisuals->SetActive(mode == CaveEntranceMode::Ad || mode == CaveEntranceMode::AdOrCurrencyPopup);
    _currencyVisuals->SetActive(mode == CaveEntranceMode::Currency);
    if (mode == CaveEntranceMode::Currency)
        _price->Setup(row->entranceCurrency);
    _place->used.AddListener<&PredatorCaveEntrance::Use>(this);
}

void PredatorCaveEntrance::Use()
{
    if (const PredatorCaveRow* const row = _caves->FindCave(_cave.id))
        _caves->Enter(*row, _location);
}

// --- out

void PredatorCaveExit::Describe(Fields<PredatorCaveExit>& fields)
{
    fields.Add<&PredatorCaveExit::_openVisuals>("openVisuals");
    fields.Add<&PredatorCaveExit::_closedVisuals>("closedVisuals");
    fields.Add<&PredatorCaveExit::_place>("place");
}

void PredatorCaveExit::Start()
{
    SetOpen(false);
    _place->used.AddListener<&PredatorCaveExit::Use>(this);
    _events->AddListener<&PredatorCaveExit::OnCaveFinished>(this);
}

void PredatorCaveExit::SetOpen(bool isOpen)
{
    _openVisuals->SetActive(isOpen);
    _closedVisuals->SetActive(!isOpen);
    _place->canInteract = isOpen;
}

void PredatorCaveExit::Use()
{
    if (_caves->IsChestOpened())
        _caves->Leave();
    else
        _events->Ask(ShowToastMessageEvent{.key = "CAVE_EXIT_LOCKED_BY_CHEST"});
}

// --- the chest

void PredatorCaveChestController::Start()
{
    auto& chest = GetObject().Get<LuckySpinnerInteractable>();
    if (const PredatorCaveRow* const row = _caves->FindCurrentCave(GetObject().GetScene().GetName()))
        chest.Setup(row->rewardChestId);
    chest.SetState(LuckySpinnerInteractableState::Locked);
    chest.luckySpinnerPopupHidden.Listen(*this, [this] { _caves->OnChestOpened(); });
    _events->AddListener<&PredatorCaveChestController::OnCaveFinished>(this);
}

void PredatorCaveChestController::OnCaveFinished(const PredatorCaveFinishedEvent& event)
{
    if (event.result != SpecialAreaLevelResult::EnemiesDefeated)
        return;
    GetObject().Get<LuckySpinnerInteractable>().SetState(LuckySpinnerInteractableState::Unlocked);
    _commands
        ->ShowPlace(GetObject(), &CameraSettings::cameraSecondsPauseOnBuilding,
                    IfThere<&PredatorCaveChestController::Rejoice>(this), ChestView)
        .IgnoreErrors();
}

void PredatorCaveChestController::Rejoice()
{
    _feedbacks->Play(*this, "cave-cleared", {.at = GetObject().GetPosition(), .object = &GetObject()});
}
