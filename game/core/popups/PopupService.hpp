// Opens popups for whoever asks, one after another, and keeps account of those on screen. What is asked for while one
// is being made, or while the screen is covered, waits its turn.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Reasons.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ScreenTransitions.hpp"

#include <algorithm>
#include <deque>

class Backstage;
class BasePopup;
class DelayedCalls;
class GameObject;
class InputActions;
class ScreenTransitionService;
class Templates;

class PopupService : public Owner
{
public:
    void Initialize();
    void Dispose();

    // The object that popups are put under.
    void SetRoot(GameObject& root) { _root = &root; }

    // Whether that one is open, being made or still going; None asks for any.
    bool IsPopupActive(PopupId id = PopupId::None) const;
    // Whether one lies over the game, or will in a moment, and does not go already.
    bool IsGameCovered() const { return std::ranges::any_of(_entries, &Entry::IsStaying); }

    // Closes the one opened last, if that one lets itself be closed. Nothing while it is still being made.
    void CloseTopmost();

private:
    friend class BasePopup;
    struct Entry
    {
        RequestPopupEvent request;
        Ref<BasePopup> popup; // null while it is being made

        bool IsStaying() const;
    };

    void OnRequestPopup(const RequestPopupEvent& request);
    void OnInputStateChanged(const InputStateChangedEvent& event);
    void OnHoldPopups(const HoldPopupsRequest& request) { request.hold = _holds.Add(request.why); }

    // Takes requests until one is being made or none is left.
    void OpenNext();
    Promise<> Open(RequestPopupEvent request);
    BasePopup& Make(const RequestPopupEvent& request);
    bool Refuse(const RequestPopupEvent& request) const;
    void Remove(BasePopup& popup);
    Entry* Find(const RequestPopupEvent& request);

    Needed<Templates> _templates;
    Needed<EventManager> _events;
    Needed<ScreenTransitionService> _transitions;
    Needed<DelayedCalls> _calls;
    Needed<InputActions> _actions;
    Needed<Backstage> _backstage;
    Ref<GameObject> _root;

    std::vector<Entry> _entries; // in the order they were opened
    std::deque<RequestPopupEvent> _waiting;
    Reasons<> _holds;
    bool _isMaking = false;
};
