#include "game/hud/CurrencyDisplay.hpp"

#include "engine/motion/Motions.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/core/format/CurrencyFormatter.hpp"

namespace
{
constexpr std::int64_t MostCoins = 8;
constexpr float BurstReach = 70; // pixels
constexpr float BurstTime = 0.3f, FlightTime = 0.45f, TimeBetweenCoins = 0.05f;
constexpr float CountTime = 0.25f;
} // namespace

void CurrencyDisplay::Describe(Fields<CurrencyDisplay>& fields)
{
    fields.Add<&CurrencyDisplay::_currency>("currency");
    fields.Add<&CurrencyDisplay::_icon>("icon");
    fields.Add<&CurrencyDisplay::_text>("text");
}

void CurrencyDisplay::Construct(IPlayerCurrencyService& currencies, EventManager& events, ObjectPools& pools,
                                Tweens& tweens, WorldView& view, IRandom& random)
{
    _currencies = &currencies;
    _events = &events;
    _pools = &pools;
    _tweens = &tweens;
    _view = &view;
    _random = &random;
}

void CurrencyDisplay::Awake()
{
    _icon->SetSprite(NameOf(_currency));
    _target = _currencies->GetAmount(_currency);
    Show(_target);
    _events->AddListener<&CurrencyDisplay::OnReward>(this);
}

void CurrencyDisplay::Show(std::int64_t amount)
{
    _shown = amount;
    _text->SetText(ToShortenedCurrency(amount));
}

// Follows the balance once a frame, when all that belongs to one payment has been said.
void CurrencyDisplay::Update()
{
    const std::int64_t target = _currencies->GetAmount(_currency) - _inFlight;
    if (target == _target)
        return;
    _target = target;
    _counting.Stop();
    _counting = _tweens->Play(*this, Between(_shown, _target, [this](std::int64_t now) { Show(now); }), CountTime)
                    .On(Clock::Frame);
    _punch.Complete();
    _punch =
        _tweens->Play(*this, PunchScale(_icon->GetObject(), Vector2(0.35f), 4), 0.25f, Ease::Linear).On(Clock::Frame);
}

void CurrencyDisplay::OnReward(const GetCurrencyRewardEvent& event)
{
    if (event.currencyAmount.currency != _currency || event.currencyAmount.amount <= 0)
        return;
    const std::int64_t amount = event.currencyAmount.amount, coins = std::min(amount, MostCoins);
    const Vector2 from = _view->ToScreen(event.collectPosition);
    for (std::int64_t i = 0; i < coins; ++i)
    {
        const std::int64_t part = amount * (i + 1) / coins - amount * i / coins;
        Fly(event.isVisualsOnly ? 0 : part, from, event.secondsDelay + TimeBetweenCoins * static_cast<float>(i));
    }
}

void CurrencyDisplay::Fly(std::int64_t amount, Vector2 from, float delay)
{
    _inFlight += amount;
    GameObject& canvas = GetObject().FindInParents<Canvas>(Search::All)->GetObject();
    GameObject& coin = _pools->Take("hud-coin", std::nullopt, &canvas);
    coin.Get<UiImage>().SetSprite(NameOf(_currency));
    coin.SetPosition(from);
    coin.SetLocalScale(Vector2(0));
    const Vector2 away = from + _random->InUnitCircle() * BurstReach * canvas.GetLocalScale().x;
    _tweens
        ->Play(*this, Sequence()
                          .Append(MoveToWorld(coin, away), BurstTime, Ease::OutQuad)
                          .Join(ScaleTo(coin, 1), BurstTime, Ease::OutBack)
                          .Append(MoveToWorld(coin, _icon->GetObject().GetPosition()), FlightTime, Ease::InQuad)
                          .Join(ScaleTo(coin, 0.8f), FlightTime)
                          .Call([this, amount, arrived = Ref<GameObject>(&coin)] {
                              _inFlight -= amount;
                              if (arrived)
                                  _pools->Return(*arrived);
                          }))
        .On(Clock::Frame)
        .After(delay);
}
