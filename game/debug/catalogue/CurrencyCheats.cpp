#include "engine/base/EventManager.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Payment.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

namespace
{
RewardCollection GetPriceThatFewCanPay()
{
    return {{{Currency::Coins, 150}, {Currency::Special, 100}, {Currency::Special2, 50}},
            {{ItemId::Stone, 2}, {ItemId::Wood, 1}, {ItemId::WoodPlank_Prairies, 3}},
            {}};
}

void CountWhatIsMissing(SellMissingGoodsRequest& request, const RewardService& rewards)
{
    request.missing = rewards.FindMissing(GetPriceThatFewCanPay());
    request.price = rewards.GetHardCurrencyPrice(request.missing);
}

// He pays, and gets nothing for it.
Refusal BuyWhatIsMissing(const RewardChange& why, RewardService& rewards, const EventManager& events)
{
    SellMissingGoodsRequest asked;
    CountWhatIsMissing(asked, rewards);
    const CurrencyAmount gems{Currency::HardCurrency, asked.price.value_or(0)};
    if (!rewards.Pay({{gems}, {}, {}}, why))
    {
        events.Ask(SellMissingGoodsRequest{.missing = {{gems}, {}, {}}, .why = why});
        return {RefusalReason::TooExpensive};
    }
    rewards.Give(asked.missing, why);
    rewards.Pay(GetPriceThatFewCanPay(), why);
    return {};
}
} // namespace

void ListCurrencyCheats(CheatList& cheats)
{
    // Below 0 it takes, if the player has so much.
    for (const Currency currency : {Currency::Coins, Currency::Special, Currency::Special2, Currency::HardCurrency})
        cheats.Number("Get " + std::string(NameOf(currency)) + " currency", 500,
                      [currency](int amount, IPlayerCurrencyService& currencies) {
                          currencies.Change({currency, amount}, {RewardChangeReason::Cheat, "GetCurrencyCheat"});
                          return true;
                      });
    cheats.Button("Try Show LackOfResources Popup", [](RewardService& rewards, EventManager& events) {
        SellMissingGoodsRequest request{.why = {RewardChangeReason::Cheat, "Cheat"}};
        request.countAnew = [&rewards](SellMissingGoodsRequest& asked) {
            CountWhatIsMissing(asked, rewards);
        };
        request.buy = [&rewards, &events, why = request.why] {
            return BuyWhatIsMissing(why, rewards, events);
        };
        request.countAnew(request);
        if (!request.missing.IsEmpty())
            events.Ask(request);
    });
}
