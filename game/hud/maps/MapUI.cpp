#include "game/hud/maps/MapUI.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/input/InputActions.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/render/PictureCamera.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ScrollView.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/contracts/Country.hpp"
#include "game/contracts/Input.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/playerdata/record/ProgressionData.hpp"

namespace
{
// World units that fill its height at least, and that lie around what the hero has seen.
constexpr float LeastHeight = 32, Margin = 4;
} // namespace

void MapUI::Describe(Fields<MapUI>& fields)
{
    fields.Add<&MapUI::_map>("map");
    fields.Add<&MapUI::_view>("view");
    fields.Add<&MapUI::_ground>("ground");
    fields.Add<&MapUI::_land>("land");
    fields.Add<&MapUI::_fog>("fog");
    fields.Add<&MapUI::_hero>("hero");
    fields.Add<&MapUI::_camera>("camera");
    fields.Add<&MapUI::_closeButton>("closeButton");
}

void MapUI::Awake()
{
    _map->SetActive(false);
    _camera->SetEnabled(false);
    _closeButton->tapped.AddListener<&MapUI::Close>(this);
    _actions->GetSet("Editor").GetAction("ClosePopup").started.Listen(*this, [this] { Close(); });
    _events->AddListener<&MapUI::OnLevelLoaded>(this);
    _gameplay->trailhandEntityRegistered.AddListener<&MapUI::Follow>(this);
    if (TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        Follow(*hero);
}

// In the level that he was in already, he still knows his way.
void MapUI::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    Close();
    if (_level == &event.gameLevel)
        return;
    _level = &event.gameLevel;
    _cover.Cover(event.gameLevel.GetLevelBounds());
    _fog->SetPicture(_cover.GetPicture());
}

void MapUI::Follow(TrailhandEntity& hero)
{
    hero.visitedPosition.Listen(*this, [this](Vector2 place) {
        if (_cover.GetPicture())
            _cover.Visit(place);
    });
}

void MapUI::Open()
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (!hero || !hero->IsAlive() || _isOpening || IsOpen() || !_cover.GetPicture())
        return;
    _isOpening = true;
    _holds.push_back(_timeScale->AddTimeScaleOverride("the map is open", 0));
    _holds.push_back(BlockInput(*_events, InputType::Player, "the map is open"));
}

// What is being cleared is cleared first.
void MapUI::Update()
{
    _cover.Step();
    if (_isOpening && !_cover.IsBusy())
        Show();
}

void MapUI::Show()
{
    _isOpening = false;
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (!hero)
        return Close();
    _cover.Finish();
    _map->SetActive(true);
    _view->GetObject().Get<RectTransform>().UpdateLayout();
    const Rect& land = _cover.GetArea();
    const Vector2 room = _view->GetObject().Get<RectTransform>().GetSize(), size = land.GetSize();
    // As close as what the hero has seen allows. A finger moves it along as far as he has been: behind that, there is
    // nothing but fog.
    const Rect seen = _cover.GetSeen().value_or(land);
    const float height = std::min(std::max(seen.GetHeight() + 2 * Margin, LeastHeight), size.y);
    _middle = std::clamp(seen.GetCentre().y, land.min.y + height / 2, land.max.y - height / 2);
    _scale = room.y / height;
    const float half = room.x / _scale / 2;
    const bool isNarrow = land.GetWidth() < half * 2; // then it stands in the middle
    const float left =
        isNarrow ? land.GetCentre().x - half : std::min(std::max(land.min.x, seen.min.x - half), land.max.x - half * 2);
    const float right = isNarrow ? left + half * 2 : std::max(std::min(land.max.x, seen.max.x + half), left + half * 2);
    _ground->SetSize({(right - left) * _scale, room.y});
    _fog->GetObject().Get<RectTransform>().SetSize(size * _scale);
    _ground->UpdateLayout();
    _fog->GetObject().SetLocalPosition(Vector2(land.GetCentre().x - left, land.GetCentre().y - _middle) * _scale);
    _hero->SetLocalPosition((hero->GetPosition() - land.GetCentre()) * _scale);
    const float reach = right - left - half * 2;
    _view->SetPart(AxisX, reach > 0 ? std::clamp((hero->GetPosition().x - half - left) / reach, 0.0f, 1.0f) : 0);
    _camera->height = height;
    _land->SetPicture(&_camera->GetPicture());
    _lastFilm.reset();
    Film();
    _events->Raise(MapOpenedEvent());
    _feedbacks->Play(*this, "ui-open");
}

void MapUI::LateUpdate()
{
    if (IsOpen())
        Film();
}

// The camera looks at what the window shows of the ground. The land stands still: it films again only once it has
// moved, or more drawings are painted.
void MapUI::Film()
{
    const Vector2 middle = _view->GetObject().GetPosition() - _fog->GetObject().GetPosition();
    const float pixels = _fog->GetObject().GetAffine().x.x * _scale;
    const Vector2 place(_cover.GetArea().GetCentre().x + middle.x / pixels, _middle);
    const std::pair film(place, _sprites->GetNews());
    if (_lastFilm == film)
        return;
    _lastFilm = film;
    _camera->GetObject().SetPosition(place);
    const Hold gaps = _sprites->LeaveGaps();
    _camera->Film();
}

void MapUI::Close()
{
    const bool wasOpen = IsOpen();
    _isOpening = false;
    _holds.clear();
    _map->SetActive(false);
    if (wasOpen)
        _feedbacks->Play(*this, "ui-close");
}

// --- its button

void MapUIButton::Describe(Fields<MapUIButton>& fields)
{
    fields.Add<&MapUIButton::_map>("map");
    fields.Add<&MapUIButton::_button>("button");
    fields.Add<&MapUIButton::_face>("face");
}

void MapUIButton::Awake()
{
    _button->tapped.AddListener<&MapUIButton::Use>(this);
    ListenTo<GameLevelLoadedEvent, FeatureShownEvent>(*_events, *this, &MapUIButton::Hop);
    Hop();
}

void MapUIButton::Hop()
{
    constexpr float HopTime = 0.25f, Pause = 15;
    _hopping.Rewind();
    if (_record->wasMapClicked || !_features->IsShown(Feature::Map))
        return;
    Sequence hops;
    for (int i = 0; i < 3; ++i)
        hops.Append(ScaleTo(*_face, 1.25f), HopTime, Ease::OutSine).Append(ScaleTo(*_face, 1), HopTime, Ease::OutSine);
    _hopping = _tweens->Play(*this, std::move(hops.Pause(Pause))).Repeat(Tween::Forever).On(Clock::Frame);
}

void MapUIButton::Use()
{
    _record->wasMapClicked = true;
    Hop();
    _map->Open();
}
