#include "game/screens/hero/HorseCollectionPopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Hop.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/PageView.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Offers.hpp"
#include "game/contracts/Refusal.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/ui/StatVisuals.hpp"

// --- a stall

void HorseSlotDisplay::Describe(Fields<HorseSlotDisplay>& fields)
{
    fields.Add<&HorseSlotDisplay::_walls>("walls");
    fields.Add<&HorseSlotDisplay::_place>("place");
    fields.Add<&HorseSlotDisplay::_shade>("shade");
    fields.Add<&HorseSlotDisplay::_light>("light");
    fields.Add<&HorseSlotDisplay::_before>("before");
    fields.Add<&HorseSlotDisplay::_after>("after");
}

// A horse whose picture is missing leaves its stall empty.
void HorseSlotDisplay::Setup(const HorseRow& horse, int number)
{
    _horse = &horse;
    _walls->Show(number);
    Light(0);
    const TemplateName picture{horse.prefab};
    const auto show = [this, picture](const Prototype&) {
        _templates->Create(picture, _place.Get());
    };
    _picture.Take(_assets->LoadAsset(picture), show).IgnoreErrors(); // the loading says what is missing
}

void HorseSlotDisplay::ShowEnds(bool isFirst, bool isLast)
{
    _before->SetActive(isFirst);
    _after->SetActive(isLast);
}

void HorseSlotDisplay::SetChosen(bool isChosen, bool isAnimated)
{
    constexpr float LightTime = 0.25f;
    _lighting.Stop();
    _lighting = _tweens
                    ->Play(*this, Between(_power, isChosen ? 1.0f : 0.0f, [this](float power) { Light(power); }),
                           LightTime, Ease::OutQuad)
                    .On(Clock::Frame);
    if (!isAnimated)
        _lighting.Complete();
}

void HorseSlotDisplay::Light(float power)
{
    constexpr float SizeInTheDark = 0.8f, Darkness = 0.36f;
    const Colour dark(0.24f, 0.14f, 0.2f, 1);
    _power = power;
    _place->SetLocalScale(Vector2(Mix(SizeInTheDark, 1.0f, power)));
    _shade->SetTint(Darkness * (1 - power), dark);
    _light->SetAlpha(power);
}

// --- what stands before it

void DecorationsForegroundParallax::Describe(Fields<DecorationsForegroundParallax>& fields)
{
    fields.Add<&DecorationsForegroundParallax::_followed>("followed");
    fields.Add<&DecorationsForegroundParallax::_speed>("speed");
}

void DecorationsForegroundParallax::LateUpdate()
{
    GetObject().SetLocalPosition({_followed->GetLocalPosition().x * _speed, GetObject().GetLocalPosition().y});
}

// --- the window

void HorseCollectionPopup::Describe(Fields<HorseCollectionPopup>& fields)
{
    fields.Add<&HorseCollectionPopup::_stall>("stall");
    fields.Add<&HorseCollectionPopup::_pages>("pages");
    fields.Add<&HorseCollectionPopup::_info>("info");
    fields.Add<&HorseCollectionPopup::_name>("name");
    fields.Add<&HorseCollectionPopup::_stats>("stats");
    fields.Add<&HorseCollectionPopup::_lock>("lock");
    fields.Add<&HorseCollectionPopup::_buy>("buy");
    fields.Add<&HorseCollectionPopup::_ride>("ride");
    fields.Add<&HorseCollectionPopup::_offer>("offer");
    fields.Add<&HorseCollectionPopup::_awaited>("awaited");
    fields.Add<&HorseCollectionPopup::_states>("states");
}

void HorseCollectionPopup::OnShow()
{
    AddHorses();
    if (_stalls.empty())
        return Hide();
    _pages->SetPage(FindFirstPage(), Travel::AtOnce);
    const Ref<HorseSlotDisplay>& first = _stalls[static_cast<std::size_t>(_pages->GetPage())];
    _shown = &first->GetHorse();
    first->SetChosen(true, false);
    ShowInfo();
    _pages->pageChanged.AddListener<&HorseCollectionPopup::OnPageChanged>(this);
    _ride->tapped.AddListener<&HorseCollectionPopup::Ride>(this);
    _offer->tapped.AddListener<&HorseCollectionPopup::OpenOffer>(this);
    ListenTo<HorseChangedEvent>(*_events, *this, &HorseCollectionPopup::ShowInfo);
    ListenTo<HorseBoughtEvent, OfferPurchaseCompletedEvent, ShopOfferPurchasedEvent>(*_events, *this,
                                                                                     &HorseCollectionPopup::Hide);
}

void HorseCollectionPopup::AddHorses()
{
    const int last = static_cast<int>(_config->horses.size()) - 1;
    for (const HorseRow& horse : _config->horses)
    {
        const int number = static_cast<int>(_stalls.size());
        auto& stall = _templates->Create<HorseSlotDisplay>(_stall, _pages->GetContent());
        stall.Setup(horse, number);
        stall.ShowEnds(number == 0, number == last);
        _stalls.push_back(&stall);
    }
}

// The one he rides; on foot, the first that money can buy.
int HorseCollectionPopup::FindFirstPage() const
{
    const HorseId current = _trailhand->GetCurrentHorseId();
    const auto isWanted = [&](const Ref<HorseSlotDisplay>& stall) {
        const HorseRow& horse = stall->GetHorse();
        return current == HorseId::None ? !horse.IsPremium() : horse.horseId == current;
    };
    const auto wanted = std::ranges::find_if(_stalls, isWanted);
    return wanted == _stalls.end() ? 0 : static_cast<int>(wanted - _stalls.begin());
}

HorseState HorseCollectionPopup::GetState(const HorseRow& horse) const
{
    if (horse.horseId == _trailhand->GetCurrentHorseId())
        return HorseState::Riding;
    if (_trailhand->IsHorseLocked(horse.horseId))
        return HorseState::Locked;
    if (_trailhand->IsHorseOwned(horse.horseId))
        return HorseState::Owned;
    if (!horse.IsPremium())
        return HorseState::ForSale;
    const bool isShown = horse.offerId != OfferId::None || _events->IsTaken<ShowShopOfferRequest>();
    return isShown ? HorseState::Premium : HorseState::Awaited;
}

void HorseCollectionPopup::OnPageChanged(int page)
{
    constexpr float SwapTime = 0.2f;
    for (std::size_t i = 0; i < _stalls.size(); ++i)
        _stalls[i]->SetChosen(static_cast<int>(i) == page, true);
    _shown = &_stalls[static_cast<std::size_t>(page)]->GetHorse();
    ShowInfo();
    Hop(_swap, *_tweens, *this, *_info, 0.04f, 2, SwapTime);
}

void HorseCollectionPopup::ShowInfo()
{
    const HorseState state = GetState(*_shown);
    std::vector<InternalStatModifier> stats;
    if (state != HorseState::Locked)
    {
        stats.push_back({InternalStatId::HorseSpeed, _shown->speed});
        for (const StatModifier& modifier : _shown->statModifiers)
            stats.push_back({ToInternalStatId(modifier.trailhandStatId), modifier.modifier});
    }
    _name->SetKey(_shown->nameIdentifier);
    _stats->Setup(stats);
    _lock->Setup(_shown->levelLock);
    _buy->Setup({.price = _shown->upgradePrice}, [this, horse = _shown->horseId] { _trailhand->BuyHorse(horse); });
    if (state == HorseState::Awaited)
        _awaited->SetText(_texts->Format("HORSE_COLLECTION_SOLD_AFTER", {DescribeShopOpening()}));
    _states->SetState(state);
    _lock->SetLockedState(state == HorseState::Locked, false);
}

std::string HorseCollectionPopup::DescribeShopOpening() const
{
    const GameActionRow* const deed = _config->gameActions.Find(_config->featureSettings.unlockShopTrigger);
    const JourneyMissionRow* const mission = deed ? _config->journeyMissions.Find(deed->journeyMissionId) : nullptr;
    const PlayerTaskRow* const task = mission ? _config->playerTasks.Find(mission->playerTaskId) : nullptr;
    return task ? std::string(_texts->Get(task->descriptionIdentifier)) : std::string("…");
}

void HorseCollectionPopup::Ride()
{
    _trailhand->SetHorse(_shown->horseId);
    Hide();
}

void HorseCollectionPopup::OpenOffer()
{
    const bool isOpened = _shown->offerId != OfferId::None
                              ? _events->Ask(TriggerOfferRequest{_shown->offerId, PurchaseReason::Stables})
                              : _events->Ask(ShowShopOfferRequest{_shown->shopOfferId});
    if (!isOpened)
        Tell(*_events, {RefusalReason::NoStore, "TOAST_NO_STORE"});
}
