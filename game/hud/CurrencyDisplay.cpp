#include "game/hud/CurrencyDisplay.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Hop.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/core/format/CurrencyFormatter.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"

#include <array>
#include <cmath>

namespace
{
constexpr std::int64_t MostCoins = 8;
constexpr float TimeBetweenCoins = 0.05f;
constexpr float CountTime = 0.25f;
// Coins ring one after the other, up a scale without half tones; after a pause they begin anew. In seconds.
constexpr double BetweenRings = 0.07, PauseOfRings = 0.4;
constexpr std::array CoinKeys = {0, 2, 5, 7, 9, 12, 14, 17, 19, 21, 24};
} // namespace

void CurrencyDisplay::Describe(Fields<CurrencyDisplay>& fields)
{
    fields.Add<&CurrencyDisplay::_currency>("currency");
    fields.Add<&CurrencyDisplay::_icon>("icon");
    fields.Add<&CurrencyDisplay::_text>("text");
}

void CurrencyDisplay::SetCurrency(Currency currency)
{
    if (std::exchange(_currency, currency) != currency)
        _inFlight = 0; // that was another one
    _icon->SetSprite(NameOf(_currency));
    _counting.Stop();
    _target = GetLanded();
    Show(_target);
}

void CurrencyDisplay::Awake()
{
    SetCurrency(_currency);
    _events->AddListener<&CurrencyDisplay::OnReward>(this);
}

// Whoever is quick spends coins that are still on their way.
std::int64_t CurrencyDisplay::GetLanded() const
{
    return std::max<std::int64_t>(_currencies->GetAmount(_currency) - _inFlight, 0);
}

void CurrencyDisplay::Show(std::int64_t amount)
{
    _shown = amount;
    _text->SetText(WriteMoney(amount));
}

// Follows the balance once a frame, when all that belongs to one payment has been said.
void CurrencyDisplay::Update()
{
    const std::int64_t target = GetLanded();
    if (target == _target)
        return;
    _target = target;
    _counting.Stop();
    _counting = _tweens->Play(*this, Between(_shown, _target, [this](std::int64_t now) { Show(now); }), CountTime)
                    .On(Clock::Frame);
    Hop(_punch, *_tweens, *this, _icon->GetObject(), 0.35f, 4, 0.25f);
}

// Whoever rides into the yard drags his herd behind him, at the lower edge of the picture.
Vector2 CurrencyDisplay::KeepAbovePocket(Vector2 place) const
{
    constexpr float PocketAndBurst = 0.26f; // of the screen's height
    const Rect& shown = _view->GetShown();
    return {place.x, std::max(place.y, shown.min.y + PocketAndBurst * shown.GetHeight())};
}

void CurrencyDisplay::OnReward(const GetCurrencyRewardEvent& event)
{
    if (event.currencyAmount.currency != _currency || event.currencyAmount.amount <= 0)
        return;
    const std::int64_t amount = event.currencyAmount.amount, coins = std::min(amount, MostCoins);
    const Vector2 from = _view->ToScreen(KeepAbovePocket(event.collectPosition));
    for (std::int64_t i = 0; i < coins; ++i)
    {
        const std::int64_t part = amount * (i + 1) / coins - amount * i / coins;
        Fly(event.isVisualsOnly ? 0 : part, from, event.secondsDelay + TimeBetweenCoins * static_cast<float>(i));
    }
}

// What drops in is heard, a little higher each time.
void CurrencyDisplay::Ring()
{
    const double now = _clocks->Get(Clock::Frame), passed = now - _lastRing;
    if (passed < BetweenRings)
        return;
    _rung = passed > PauseOfRings ? 0 : std::min(_rung + 1, CoinKeys.size() - 1);
    _lastRing = now;
    _feedbacks->Play(*this, "coin-in", {.at = {}, .pitch = std::exp2(static_cast<float>(CoinKeys[_rung]) / 12)});
}

void CurrencyDisplay::Fly(std::int64_t amount, Vector2 from, float delay)
{
    _inFlight += amount;
    _flights->Show("hud-coin",
                   {.sprite = std::string(NameOf(_currency)),
                    .sourceOffset = from,
                    .target = &_icon->GetObject(),
                    .rise = _random->InUnitCircle(),
                    .delay = delay,
                    .arrived = IfThere<&CurrencyDisplay::Ring>(this),
                    .ended =
                        [purse = Ref<CurrencyDisplay>(this), currency = _currency, amount] {
                            if (purse && purse->_currency == currency)
                                purse->_inFlight = std::max<std::int64_t>(purse->_inFlight - amount, 0);
                        }},
                   &GetObject().FindInParents<Canvas>(Search::All)->GetObject());
}
