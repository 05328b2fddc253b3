// What the player has of the money that is paid in the land he is in. Where everybody takes coins it stays away, until
// such money flies in from somewhere all the same.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/contracts/ids/WorldIds.hpp"
#include "game/hud/CurrencyDisplay.hpp"

struct GameLevelLoadedEvent;

class LandMoneyDisplay : public CurrencyDisplay
{
public:
    static void Describe(Fields<LandMoneyDisplay>& fields);

protected:
    void Awake() override;
    void Update() override;
    void OnReward(const GetCurrencyRewardEvent& event) override;

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);

    OrderedMap<BiomeId, Currency> _money;
    Currency _ofLand = Currency::None;
    float _secondsToStay = 0; // with other money than the land's
};
