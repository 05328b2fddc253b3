// What the player has of a currency. What he is paid in the world flies here coin by coin, and counts when it arrives.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Random.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Rewards.hpp"

class Clocks;
class Feedbacks;
class FlyUIElementService;
class IPlayerCurrencyService;
class UiImage;
class UiText;
class WorldView;

class CurrencyDisplay : public Component
{
public:
    static void Describe(Fields<CurrencyDisplay>& fields);

    void SetCurrency(Currency currency);

protected:
    void Awake() override;
    void Update() override;

private:
    void OnReward(const GetCurrencyRewardEvent& event);
    void Fly(std::int64_t amount, Vector2 from, float delay);
    void Ring();
    void Show(std::int64_t amount);

    Needed<IPlayerCurrencyService> _currencies;
    Needed<EventManager> _events;
    Needed<FlyUIElementService> _flights;
    Needed<Tweens> _tweens;
    Needed<WorldView> _view;
    Needed<IRandom> _random;
    Needed<Feedbacks> _feedbacks;
    Needed<const Clocks> _clocks;
    Ref<UiImage> _icon;
    Ref<UiText> _text;
    Currency _currency = Currency::Coins;

    std::int64_t _inFlight = 0; // credited, and not here yet
    std::int64_t _target = 0;   // what it shows or counts up to
    std::int64_t _shown = 0;
    double _lastRing = -1;
    std::size_t _rung = 0;
    Tween _counting, _punch;
};
