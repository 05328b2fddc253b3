#include "game/hud/ToastService.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hud/HeroOverhead.hpp"
#include "game/hud/Toast.hpp"

namespace
{
// World units from the hero's feet; a rider's hat is higher.
constexpr float TopOffset = 2.5f, RidingTopOffset = 3.5f, BottomOffset = -0.5f;
constexpr float LineHeight = 0.55f;
constexpr float Near = 3; // to him, or to the words before

// The middle of the first line above his hat, and above what stands there.
float GetFirstLine(const TrailhandEntity& hero)
{
    const HeroOverhead* const overhead = hero.GetObject().FindInChildren<HeroOverhead>();
    return std::max(hero.GetState().IsUsingHorse() ? RidingTopOffset : TopOffset,
                    overhead ? overhead->GetTop() + LineHeight / 2 : 0);
}
} // namespace

void ToastService::Initialize()
{
    _events->Take<&ToastService::OnTrailhandToast>(this);
    _events->Take<&ToastService::OnStandaloneToast>(this);
    _events->AddListener<&ToastService::OnCurrencyReward>(this);
}

Toast& ToastService::Take(Vector2 position)
{
    return _pools->Take("toast-world", position).Get<Toast>();
}

void ToastService::OnTrailhandToast(const TrailhandInfoToastRequestEvent& event)
{
    TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (!hero)
        return;
    const bool isTop = event.position == InfoToastPosition::Top;
    Pile& pile = isTop ? _above : _below;
    if (event.amount > 0)
        for (const Ref<Toast>& toast : pile)
            if (toast && toast->GetThing() == event.text)
                return toast->Count(event.text, event.amount, event.colour);
    float height = 0;
    auto place = pile.begin();
    for (; place != pile.end() && *place; ++place)
        height += (*place)->GetHeight();
    Toast& toast = Take(hero->GetPosition());
    if (event.amount > 0)
        toast.Count(event.text, event.amount, event.colour);
    else
        toast.Pop(event.text, event.colour, event.size);
    toast.Follow(hero->GetObject(), isTop ? GetFirstLine(*hero) + height : BottomOffset - height);
    toast.gone.AddListener<&ToastService::OnToastGone>(this);
    if (place == pile.end())
        pile.emplace_back(&toast);
    else
        *place = &toast;
}

void ToastService::OnToastGone(Toast& toast)
{
    toast.gone.RemoveListener<&ToastService::OnToastGone>(this);
    for (Pile* pile : {&_above, &_below})
        for (Ref<Toast>& each : *pile)
            if (each == &toast)
                each = nullptr;
}

void ToastService::OnStandaloneToast(const StandaloneInfoToastRequestEvent& event)
{
    Take(event.position).Pop(event.text, {}, 1);
}

Vector2 ToastService::FindRoom(Vector2 position)
{
    constexpr float Column = 2.4f, RiseSpeed = 0.67f, TimeToRise = 0.6f;
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (hero && glm::distance(hero->GetPosition(), position) < Near)
    {
        float top = GetFirstLine(*hero);
        for (const Ref<Toast>& toast : _above)
            top += toast ? toast->GetHeight() : 0;
        const bool risesOverHim =
            position.y > hero->GetPosition().y && std::abs(position.x - hero->GetPosition().x) < 1;
        if (risesOverHim ||
            std::ranges::any_of(_above, [](const Ref<Toast>& toast) { return static_cast<bool>(toast); }))
            position.y = std::max(position.y, hero->GetPosition().y + top);
    }
    const double now = _clocks->Get(Clock::Game);
    const auto passed = static_cast<float>(now - std::exchange(_lastRise, now));
    if (!_last || passed >= TimeToRise)
        return position;
    const Vector2 last = _last->GetObject().GetPosition();
    const float above = last.y + LineHeight + RiseSpeed * passed; // it is on its way up
    if (glm::distance(position, last) < Near && above < position.y + Column)
        position.y = above;
    return position;
}

void ToastService::OnCurrencyReward(const GetCurrencyRewardEvent& event)
{
    if (!event.currencyAmount.IsValid())
        return;
    _calls->In(*this, Clock::Game, event.secondsDelay, [this, event] {
        const std::string icon(NameOf(event.currencyAmount.currency));
        const Vector2 place = FindRoom(event.collectPosition);
        Toast& toast = Take(place);
        toast.Rise("<sprite=\"" + icon + "\" index=0> " + std::to_string(event.currencyAmount.amount));
        _last = &toast;
        // What rises over his head goes with him, as the words below it do.
        TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
        if (hero && place != event.collectPosition && glm::distance(hero->GetPosition(), event.collectPosition) < Near)
            toast.Follow(hero->GetObject(), place.y - hero->GetPosition().y);
    });
}
