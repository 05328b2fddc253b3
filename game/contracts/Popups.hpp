// Popups are opened by asking for them:
//
//     events.Ask(RequestPopupEvent(PopupId::LevelUp, LevelUpPayload{level}));
//
// Whoever goes on afterwards waits for its end:
//
//     const RequestPopupEvent request(PopupId::CompensationGift, GiftPayload{…});
//     events.Ask(request);
//     co_await request.hidden;                  // rejected if it was refused or could not be made
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/ids/PopupId.hpp"

#include <any>

struct RequestPopupEvent
{
    RequestPopupEvent(PopupId id, std::any given) : popupId(id), payload(std::move(given)) { hidden.IgnoreErrors(); }

    PopupId popupId;
    std::any payload; // what Popup<Payload> asks for
    Promise<> hidden;

    // Whether it is this very request, not one for the same popup.
    bool operator==(const RequestPopupEvent& other) const { return hidden == other.hidden; }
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
