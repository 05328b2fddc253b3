// What places of the land ask for: a cave, a fire, a gate, the seller of tonics. Some are free now and then and keep
// the day until which they rest; else it takes a video or a price.
//
//     _tolls->Ask({.id = row.id, .popupId = row.adOrCurrencyPopupSettingsId, …},
//                 [record = _record] { … },                  // the deed, in one change with the price
//                 IfThere<&Campfire::Light>(this));
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/Payment.hpp"

class Config;
class ITimeProviderService;
struct AdventureData;

// Where the record keeps until when places of one kind rest, by their ids.
using RestDates = OrderedMap<std::string, DateTime> AdventureData::*;

struct Toll
{
    std::string id;                  // of the place; videos and prices are booked on it
    std::string popupId{};           // AdOrCurrencyRow: asks for a video or a price. Empty: the cost is taken at once
    std::string videoText{};         // on the popup's button, the key of a text
    Cost cost{};                     // without a popup
    RewardChangeReason reason{};     // of what is paid
    RewardCollection pays{};         // for the statistics of the video
    std::function<bool()> isThere{}; // whether it can still be had; none: always
    RestDates rests = nullptr;       // without them it never is free
    float secondsOfRest = 0;
};

class TollService : public Owner
{
public:
    void Construct();

    // `deed` changes the record; `granted` is told once all of it is his.
    void Ask(const Toll& toll, std::function<void()> deed, std::function<void()> granted);

    // Until when that place rests, at most that long. Nothing if it does not; an old date is forgotten.
    std::optional<DateTime> FindEndOfRest(RestDates rests, const std::string& id, float seconds) const;
    DateTime Rest(RestDates rests, const std::string& id, float seconds);

private:
    struct Wish
    {
        Toll toll;
        std::function<void()> deed, granted;
        Promise<> taken{};
    };
    // The record holds it. What follows waits until nobody can see a half of it.
    struct TollPaidEvent
    {
        std::shared_ptr<const Wish> wish;
    };

    void OnPaid(const TollPaidEvent& event);
    std::optional<DateTime> FindEndOfRest(const Toll& toll) const;
    Terms GetTerms(const Toll& toll, const Cost& cost) const;
    Refusal Take(const std::shared_ptr<const Wish>& wish, const Cost& cost);

    Needed<IPaymentService> _payments;
    Needed<AdventureData> _record;
    Needed<const Config> _config;
    Needed<const ITimeProviderService> _calendar;
    Needed<EventManager> _events;
};
