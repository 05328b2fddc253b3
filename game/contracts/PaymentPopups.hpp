// The small popups that stand between the player and a price. Whoever sells says what it costs, and does the deed; the
// popup shows it, calls him, and closes as soon as the deed is done.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/Payment.hpp"
#include "game/contracts/ids/PopupId.hpp"

// A cave, a fire, a gate or a trade, for a video or its price, and for nothing now and then.
struct AdOrCurrencyPopupPayload
{
    static constexpr PopupId popupId = PopupId::AdOrCurrency;
    std::string titleIdentifier;         // keys of the texts
    std::string videoAdButtonIdentifier; // what the player does with it: "Explore"
    std::string keyart;                  // a sprite
    CurrencyAmount price;                // spares the video
    bool isFree = false;
    DateTime freeUtc{}; // when it will be free again; the default: never
    // Free, CurrencyAmount or Ad. It is asked anew whether he may; if not, he has been told.
    std::function<Refusal(CostType way)> take{};
    Promise<> taken{}; // in whatever way, perhaps by buying what he lacked

    static void Describe(Fields<AdOrCurrencyPopupPayload>& fields);
};

// "Travel to Mitten Creek?", and what it costs.
struct PurchaseConfirmationPopupPayload
{
    static constexpr PopupId popupId = PopupId::PurchaseConfirmationPopup;
    std::string confirmationText; // shown as it is
    CurrencyAmount price;
    std::function<Refusal()> buy{};
    Promise<> bought{};

    static void Describe(Fields<PurchaseConfirmationPopupPayload>& fields);
};
