// Popups are opened by asking for them:
//
//     events.Ask(OpenPopup(ItemInfoPopupPayload{itemId}));
//
// Whoever goes on afterwards waits for its end:
//
//     const RequestPopupEvent request = OpenPopup(DialogPopupPayload{dialogId});
//     events.Ask(request);
//     co_await request.hidden;                  // rejected if it was refused or could not be made
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/ids/PopupId.hpp"

#include <any>

// By its id only where content names the popup and its payload; code says OpenPopup.
struct RequestPopupEvent
{
    RequestPopupEvent(PopupId id, std::any given) : popupId(id), payload(std::move(given)) { hidden.IgnoreErrors(); }

    PopupId popupId;
    std::any payload; // what Popup<Payload> asks for
    Promise<> hidden;

    // Whether it is this very request, not one for the same popup.
    bool operator==(const RequestPopupEvent& other) const { return hidden == other.hidden; }
};

// What a popup is told names it as its `popupId`, so that nobody can tell it what another one wants.
template <class Payload>
[[nodiscard]] RequestPopupEvent OpenPopup(Payload payload)
{
    return {payload.popupId, std::move(payload)};
}

// Those that need to be told nothing
struct DeadScreenPopupPayload
{
    static constexpr PopupId popupId = PopupId::DeadScreen;
};
struct InventoryPopupPayload
{
    static constexpr PopupId popupId = PopupId::Inventory;
};
struct NotebookPopupPayload
{
    static constexpr PopupId popupId = PopupId::Notebook;
};
struct NotEnoughHardCurrencyPopupPayload
{
    static constexpr PopupId popupId = PopupId::NotEnoughHardCurrency;
};
struct PremiumHorseTrialPopupPayload
{
    static constexpr PopupId popupId = PopupId::PremiumHorseTrialPopup;
};

// Keeps popups waiting, until the hold is let go: a level is being left.
struct HoldPopupsRequest
{
    const std::string& why;
    Hold& hold;
};
inline Hold HoldPopups(EventManager& events, const std::string& why)
{
    Hold hold;
    events.Ask(HoldPopupsRequest{why, hold});
    return hold;
}

struct PopupShowEvent
{
    PopupId popupId;
    std::any payload;
};
// It begins to go: time and input are free again.
struct PopupHideEvent
{
    PopupId popupId;
};
// It is gone.
struct PopupHiddenEvent
{
    PopupId popupId;
};
