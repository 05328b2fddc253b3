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
    using Base = CurrencyDisplay;
    static void Describe(Fields<CurrencyDisplay>& fields);

    Currency GetCurrency() const { return _currency; }
    void SetCurrency(Currency currency);

protected:
    void Awake() override;
    void Update() override;
    virtual void OnReward(const GetCurrencyRewardEvent& event);

    bool IsWaitingForMoney() const { return _inFlight > 0; }

    Needed<EventManager> _events;
    Needed<const Clocks> _clocks;

private:
    void Fly(std::int64_t amount, Vector2 from, float delay);
    Vector2 KeepAbovePocket(Vector2 place) const;
    void Ring();
    std::int64_t GetLanded() const;
    void Show(std::int64_t amount);

    Needed<IPlayerCurrencyService> _currencies;
    Needed<FlyUIElementService> _flights;
    Needed<Tweens> _tweens;
    Needed<WorldView> _view;
    Needed<IRandom> _random;
    Needed<Feedbacks> _feedbacks;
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
