#include "game/hud/SaveNotice.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/contracts/IPlayerDataService.hpp"

void SaveNotice::Describe(Fields<SaveNotice>& fields)
{
    fields.Add<&SaveNotice::_plate>("plate");
}

void SaveNotice::Awake()
{
    _plate->SetActive(false);
    _events->Listen<PlayerDataNotSavedEvent>(*this, [this](const auto&) { _plate->SetActive(true); });
    _events->Listen<PlayerDataSavedAgainEvent>(*this, [this](const auto&) { _plate->SetActive(false); });
}
