#include "game/progression/TollService.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/contracts/PaymentPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/playerdata/record/WorldData.hpp"

void TollService::Construct()
{
    _events->AddListener<&TollService::OnPaid>(this);
}

std::optional<DateTime> TollService::FindEndOfRest(RestDates rests, const std::string& id, float seconds) const
{
    auto& dates = _record->*rests;
    DateTime* const end = dates.Find(id);
    if (!end)
        return std::nullopt;
    *end = _calendar->ShortenRest(*end, seconds);
    if (*end > _calendar->GetCurrentDateTimeUtc())
        return *end;
    dates.Erase(id);
    return std::nullopt;
}

std::optional<DateTime> TollService::FindEndOfRest(const Toll& toll) const
{
    return toll.rests ? FindEndOfRest(toll.rests, toll.id, toll.secondsOfRest) : std::nullopt;
}

DateTime TollService::Rest(RestDates rests, const std::string& id, float seconds)
{
    const DateTime end = _calendar->GetCurrentDateTimeUtc() + TimeSpan::FromSeconds(seconds);
    (_record->*rests)[id] = end;
    return end;
}

void TollService::Ask(const Toll& toll, std::function<void()> deed, std::function<void()> granted)
{
    const auto wish = std::make_shared<const Wish>(Wish{toll, std::move(deed), std::move(granted)});
    if (toll.popupId.empty())
    {
        Take(wish, toll.cost);
        return;
    }
    const AdOrCurrencyRow* const row = _config->adOrCurrencyPopups.Find(toll.popupId);
    if (!row)
        return Log::Warning("{} cannot be used: the balance has no price {} for it.", toll.id, toll.popupId);
    const std::optional<DateTime> end = FindEndOfRest(toll);
    AdOrCurrencyPopupPayload payload;
    payload.titleIdentifier = row->titleIdentifier;
    payload.videoAdButtonIdentifier = toll.videoText;
    payload.keyart = row->keyart;
    payload.price = row->skipAdCost;
    payload.isFree = toll.rests && !end;
    payload.freeUtc = end.value_or(DateTime());
    payload.taken = wish->taken;
    payload.take = [this, wish, price = row->skipAdCost](CostType way) {
        return Take(wish, way == CostType::Free ? Cost()
                          : way == CostType::Ad ? Cost{.isVideo = true}
                                                : Cost{.price = price});
    };
    _events->Ask(OpenPopup(payload));
}

Terms TollService::GetTerms(const Toll& toll, const Cost& cost) const
{
    Terms terms{.cost = cost, .why = {toll.reason, toll.id}, .pays = toll.pays};
    const bool isFreeNow = toll.popupId.empty() || (toll.rests && !FindEndOfRest(toll));
    if ((toll.isThere && !toll.isThere()) || (cost.GetType() == CostType::Free && !isFreeNow))
        terms.refusal = {RefusalReason::NotThere};
    return terms;
}

// Whoever pays for it while it rests does not make it rest longer. What was paid for is not granted a second time by a
// video whose reward comes late.
Refusal TollService::Take(const std::shared_ptr<const Wish>& wish, const Cost& cost)
{
    return _payments->Pay(
        *this,
        [this, wish, cost] {
            return wish->taken.IsSettled() ? Terms{.refusal = {RefusalReason::NotThere}} : GetTerms(wish->toll, cost);
        },
        [this, wish](const Cost&) {
            const Toll& toll = wish->toll;
            if (toll.rests && !FindEndOfRest(toll))
                Rest(toll.rests, toll.id, toll.secondsOfRest);
            if (wish->deed)
                wish->deed();
            _events->Raise(TollPaidEvent{wish});
        });
}

void TollService::OnPaid(const TollPaidEvent& event)
{
    event.wish->taken.Resolve();
    if (event.wish->granted)
        event.wish->granted();
}
