// The good moments to ask whether the player likes the game: after a new level of the hero, and in a land that he sees
// for the first time.
#pragma once

#include "engine/base/Owner.hpp"

class EventManager;
class RateMe;
struct ExperienceChangedEvent;
struct GameLevelLoadedEvent;
struct PopupHiddenEvent;
struct PopupShowEvent;
struct RateMeData;

class RateMeService : public Owner
{
public:
    void Construct();

private:
    void OnExperienceChanged(const ExperienceChangedEvent& event);
    void OnPopupShow(const PopupShowEvent& event);
    void OnPopupHidden(const PopupHiddenEvent& event);
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    void TryShow();

    Needed<EventManager> _events;
    Needed<RateMe> _rateMe;
    Needed<RateMeData> _record;
    bool _isHeroLevelUpPopup = false; // the one shown last
};
