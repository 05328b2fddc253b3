// The map of the world: where the hero is, and where the stagecoach leads. What he has not reached lies under clouds; a
// place that is new is shown once, as they part.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Country.hpp"
#include "game/contracts/Levels.hpp"
#include "game/core/popups/BasePopup.hpp"

class AdventureService;
class Button;
class FastTravelService;
class Localization;
class RectTransform;
class ScrollView;

// A stop of the coach on the map (`map-place`).
class FastTravelLocationDisplay : public Component
{
public:
    static void Describe(Fields<FastTravelLocationDisplay>& fields);

    TrailhandSpawnLocationId GetLocation() const { return _location; }
    // Where the hero's pin stands while he is here.
    Vector2 GetPinPosition() const { return _pin->GetPosition(); }
    void Setup(bool isUnlocked, bool isCurrent);
    // The clouds part.
    void Reveal(bool isCurrent);

    Signal<TrailhandSpawnLocationId> chosen;

protected:
    void Awake() override;

private:
    Needed<Tweens> _tweens;
    TrailhandSpawnLocationId _location = TrailhandSpawnLocationId::None;
    Ref<Button> _button;
    Ref<GameObject> _stop;  // as long as it is open
    Ref<GameObject> _ring;  // around the one where he is
    Ref<GameObject> _wheel; // turns at those he can go to
    Ref<GameObject> _pin;
    std::vector<Ref<GameObject>> _clouds; // as long as it is not
};

// A point of the land on the map. Its object is called as the one in the level, spaces and capitals aside.
class WorldMapTrailhandPosition : public Component
{
};

class WorldMapPopup : public Popup<WorldMapPopupPayload>
{
public:
    static void Describe(Fields<WorldMapPopup>& fields);

    bool CanClose() const override { return !_revealing; }

protected:
    void OnShow() override;

private:
    void ShowPlaces();
    void ShowHero();
    void Reveal(FastTravelLocationDisplay& place, bool isCurrent);
    void Choose(TrailhandSpawnLocationId location);

    Needed<AdventureService> _adventure;
    Needed<FastTravelService> _coach;
    Needed<const Localization> _texts;
    Needed<Tweens> _tweens;
    Needed<EventManager> _events;
    Ref<ScrollView> _view;
    Ref<RectTransform> _hero;
    Hold _revealing; // nothing answers while a new place is shown
};
