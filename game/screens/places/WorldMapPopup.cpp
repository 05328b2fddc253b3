#include "game/screens/places/WorldMapPopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ScrollView.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/PaymentPopups.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/FastTravelService.hpp"
#include "game/levels/WorldMapPoints.hpp"

// --- a stop

void FastTravelLocationDisplay::Describe(Fields<FastTravelLocationDisplay>& fields)
{
    fields.Add<&FastTravelLocationDisplay::_location>("location");
    fields.Add<&FastTravelLocationDisplay::_button>("button");
    fields.Add<&FastTravelLocationDisplay::_stop>("stop");
    fields.Add<&FastTravelLocationDisplay::_ring>("ring");
    fields.Add<&FastTravelLocationDisplay::_wheel>("wheel");
    fields.Add<&FastTravelLocationDisplay::_pin>("pin");
    fields.Add<&FastTravelLocationDisplay::_clouds>("clouds").Optional();
}

void FastTravelLocationDisplay::Awake()
{
    _button->tapped.Listen(*this, [this] { chosen.Notify(_location); });
}

void FastTravelLocationDisplay::Setup(bool isUnlocked, bool isCurrent)
{
    constexpr float SecondsOfATurn = 9;
    _stop->SetActive(isUnlocked);
    _ring->SetActive(isCurrent);
    _button->SetEnabled(!isCurrent);
    if (isUnlocked && !isCurrent)
        _tweens->Play(*this, TurnBy(*_wheel, -360), SecondsOfATurn, Ease::Linear)
            .Repeat(Tween::Forever)
            .On(Clock::Frame);
    for (const Ref<GameObject>& cloud : _clouds)
        cloud->SetActive(!isUnlocked);
}

void FastTravelLocationDisplay::Reveal(bool isCurrent)
{
    Setup(true, isCurrent);
    constexpr float Away = 90, PartTime = 1.1f;
    for (const Ref<GameObject>& cloud : _clouds)
    {
        cloud->SetActive(true);
        const float side = cloud->GetPosition().x < GetObject().GetPosition().x ? -Away : Away;
        _tweens->Play(*this, Sequence().Append(MoveBy(*cloud, {side, 12}), PartTime, Ease::InOutSine)).On(Clock::Frame);
        _tweens->Play(*this, FadeTo(*cloud, 0), PartTime, Ease::InSine).On(Clock::Frame);
    }
    _stop->SetLocalScale(Vector2(0));
    _tweens->Play(*this, Sequence().Pause(0.5f).Append(ScaleTo(*_stop, 1), 0.5f, Ease::OutBack)).On(Clock::Frame);
}

// --- the map

void WorldMapPopup::Describe(Fields<WorldMapPopup>& fields)
{
    fields.Add<&WorldMapPopup::_view>("view");
    fields.Add<&WorldMapPopup::_hero>("hero");
}

void WorldMapPopup::OnShow()
{
    ListenTo<GameLevelLoadedEvent>(*_events, *this, &WorldMapPopup::Hide);
    _hero->UpdateLayout();
    ShowHero();
    ShowPlaces();
}

// The first new one is shown now, another the next time; until then that one is simply open.
void WorldMapPopup::ShowPlaces()
{
    const TrailhandSpawnLocationId current = GetPayload().currentLocation == TrailhandSpawnLocationId::None
                                                 ? _coach->FindStopHere()
                                                 : GetPayload().currentLocation;
    FastTravelLocationDisplay* isNew = nullptr;
    for (FastTravelLocationDisplay* const place : GetObject().FindAllInChildren<FastTravelLocationDisplay>(Search::All))
    {
        const TrailhandSpawnLocationId location = place->GetLocation();
        const bool isUnlocked = _adventure->IsFastTravelLocationUnlocked(location),
                   isShownNow = !isNew && isUnlocked && _adventure->ShouldRevealFastTravelLocation(location);
        place->Setup(isUnlocked && !isShownNow, location == current);
        place->chosen.AddListener<&WorldMapPopup::Choose>(this);
        if (isShownNow)
            isNew = place;
    }
    if (isNew)
        Reveal(*isNew, isNew->GetLocation() == current);
}

void WorldMapPopup::ShowHero()
{
    const auto showAt = [this](Vector2 place) {
        _hero->GetObject().SetPosition(place);
        _view->BringIntoView(*_hero, Travel::AtOnce);
    };
    for (const FastTravelLocationDisplay* const place :
         GetObject().FindAllInChildren<FastTravelLocationDisplay>(Search::All))
        if (place->GetLocation() == GetPayload().currentLocation)
            return showAt(place->GetPinPosition());
    for (const WorldMapTrailhandPosition* const point :
         GetObject().FindAllInChildren<WorldMapTrailhandPosition>(Search::All))
        if (IsSameMapPoint(point->GetObject().GetName(), GetPayload().worldMapTrailhandPositionId))
            return showAt(point->GetObject().GetPosition());
    _hero->GetObject().SetActive(false);
}

void WorldMapPopup::Reveal(FastTravelLocationDisplay& place, bool isCurrent)
{
    constexpr float WayThere = 1, Look = 1.2f;
    _revealing = BlockInput(*_events, InputType::UI, "a new place is shown on the map");
    _view->BringIntoView(place.GetObject().Get<RectTransform>());
    _tweens
        ->Play(*this, Sequence()
                          .Pause(WayThere)
                          .Call([&place, isCurrent] { place.Reveal(isCurrent); })
                          .Pause(Look)
                          .Call([this, location = place.GetLocation()] {
                              _adventure->RevealFastTravelLocation(location);
                              _revealing.Release();
                          }))
        .On(Clock::Frame);
}

void WorldMapPopup::Choose(TrailhandSpawnLocationId location)
{
    const FastTravelLocation* const place = _adventure->FindFastTravelLocation(location);
    if (IsHiding() || !place || location == GetPayload().currentLocation ||
        !Tell(*_events, _coach->CanTravel(location)).IsOk())
        return;
    PurchaseConfirmationPopupPayload payload;
    payload.confirmationText = _texts->Format("WORLD_MAP_POPUP_TRAVEL_TO_LOCATION", {_texts->Get(place->name.key)});
    if (_coach->IsCattleToStay())
        payload.confirmationText += "\n" + std::string(_texts->Get("WORLD_MAP_POPUP_CATTLE_STAYS"));
    payload.price = _coach->GetFare();
    payload.buy = [coach = _coach, location, left = payload.bought] {
        return coach->Travel(location, left);
    };
    _events->Ask(OpenPopup(payload));
}
