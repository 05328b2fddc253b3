#include "game/hud/LandMoneyDisplay.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/contracts/Levels.hpp"

namespace
{
constexpr float SecondsToRead = 4;
}

void LandMoneyDisplay::Describe(Fields<LandMoneyDisplay>& fields)
{
    fields.Add<&LandMoneyDisplay::_money>("money");
}

void LandMoneyDisplay::Awake()
{
    CurrencyDisplay::Awake();
    _events->AddListener<&LandMoneyDisplay::OnLevelLoaded>(this);
}

void LandMoneyDisplay::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    _ofLand = _money.Get(event.gameLevel.GetBiomeId());
    _secondsToStay = 0;
    GetObject().SetActive(true);
}

void LandMoneyDisplay::OnReward(const GetCurrencyRewardEvent& event)
{
    const Currency paid = event.currencyAmount.currency;
    const bool isMine = std::ranges::any_of(_money, [paid](const auto& each) { return each.second == paid; });
    if (!isMine)
        return;
    if (paid != _ofLand)
        _secondsToStay = event.secondsDelay + SecondsToRead;
    GetObject().SetActive(true);
    if (GetCurrency() != paid)
        SetCurrency(paid);
    CurrencyDisplay::OnReward(event);
}

void LandMoneyDisplay::Update()
{
    CurrencyDisplay::Update();
    if (_secondsToStay > 0 || IsWaitingForMoney())
        _secondsToStay -= _clocks->GetDelta(Clock::Frame);
    else if (_ofLand == Currency::None)
        GetObject().SetActive(false);
    else if (GetCurrency() != _ofLand)
        SetCurrency(_ofLand);
}
