// The land from above, under a fog that is gone wherever the hero has been. Time stands still meanwhile. It opens at
// the hero, and a finger moves it along.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Levels.hpp"
#include "game/hud/maps/MapFog.hpp"

class Button;
class Feedbacks;
class GameLevel;
class GameplayManagementService;
class ITimeScaleService;
class InputActions;
class PictureCamera;
class RectTransform;
class ScrollView;
class Sprites;
class TrailhandEntity;
class UiImage;
struct ProgressionData;

class MapUI : public Component
{
public:
    static void Describe(Fields<MapUI>& fields);

    void Open();
    bool IsOpen() const { return _map->IsActiveSelf(); }
    const MapFog& GetFog() const { return _cover; }

protected:
    void Awake() override;
    void Update() override;
    void LateUpdate() override;

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    void Follow(TrailhandEntity& hero);
    void Show();
    void Close();
    void Film();

    Needed<GameplayManagementService> _gameplay;
    Needed<ITimeScaleService> _timeScale;
    Needed<Feedbacks> _feedbacks;
    Needed<InputActions> _actions;
    Needed<EventManager> _events;
    Needed<Sprites> _sprites;

    Ref<GameObject> _map; // all of it
    Ref<ScrollView> _view;
    Ref<RectTransform> _ground; // as large as the whole land
    Ref<UiImage> _land, _fog;   // the part that is seen, and what lies over it
    Ref<GameObject> _hero;
    Ref<PictureCamera> _camera;
    Ref<Button> _closeButton;

    Ref<GameLevel> _level; // that it shows
    MapFog _cover;
    float _scale = 1;                                 // of the map: units of the screen for each of the world
    float _middle = 0;                                // of its height, in the world
    std::optional<std::pair<Vector2, int>> _lastFilm; // from where, and with which drawings
    bool _isOpening = false;
    std::vector<Hold> _holds;
};

// Opens it. It hops until it was used once.
class MapUIButton : public Component
{
public:
    static void Describe(Fields<MapUIButton>& fields);

protected:
    void Awake() override;

private:
    void Hop();
    void Use();

    Needed<ProgressionData> _record;
    Needed<const IFeatures> _features;
    Needed<Tweens> _tweens;
    Needed<EventManager> _events;
    Ref<MapUI> _map;
    Ref<Button> _button;
    Ref<GameObject> _face;
    Tween _hopping;
};
