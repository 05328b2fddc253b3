#include "game/world/places/BonfireTimeLimitedByAd.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/TollService.hpp"

void BonfireTimeLimitedByAd::Describe(Fields<BonfireTimeLimitedByAd>& fields)
{
    fields.Add<&BonfireTimeLimitedByAd::_bonfire>("bonfire");
    fields.Add<&BonfireTimeLimitedByAd::_burning>("burning");
    fields.Add<&BonfireTimeLimitedByAd::_out>("out");
    fields.Add<&BonfireTimeLimitedByAd::_time>("time");
    fields.Add<&BonfireTimeLimitedByAd::_place>("place");
}

void BonfireTimeLimitedByAd::Start()
{
    _row = _config->bonfires.Find(_bonfire.id);
    if (!_row)
    {
        Log::Warning("The fire {} is not there: the balance does not know it.", _bonfire.id);
        return GetObject().SetActive(false);
    }
    SetLit(false);
    _place->used.AddListener<&BonfireTimeLimitedByAd::Use>(this);
    _timer.countdownCompleted.AddListener<&BonfireTimeLimitedByAd::OnBurntDown>(this);
    _timer.GetSeconds().Bind<&BonfireTimeLimitedByAd::ShowTime>(this);
    _places->RegisterTrackable(*this);
}

void BonfireTimeLimitedByAd::OnDestroy()
{
    _places->UnregisterTrackable(*this);
}

void BonfireTimeLimitedByAd::SetLit(bool isLit)
{
    _burning->SetActive(isLit);
    _out->SetActive(!isLit);
    _place->canInteract = !isLit;
}

void BonfireTimeLimitedByAd::ShowTime(double seconds)
{
    _time->SetText(FormatTime(*_texts, seconds, TimeFormat::Countdown, {}));
}

void BonfireTimeLimitedByAd::Use()
{
    Toll toll{.id = _row->id,
              .popupId = _row->adOrCurrencyPopupSettingsId,
              .videoText = "STR_LIGHT",
              .cost = {.isVideo = true},
              .reason = RewardChangeReason::LightBonfire};
    if (_row->freeWithCooldown)
    {
        toll.rests = &AdventureData::mountainBonfireFreeCooldownFinishDate;
        toll.secondsOfRest = _row->freeInteractionCooldownDuration;
    }
    _tolls->Ask(toll, {}, IfThere<&BonfireTimeLimitedByAd::Light>(this));
}

void BonfireTimeLimitedByAd::Light()
{
    SetLit(true);
    _timer.Init(_row->timeLimitedBonfireDuration * _stats->GetDryWoodMultiplier());
}
