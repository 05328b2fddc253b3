#include "engine/base/EventManager.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Payment.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/debug/catalogue/FieldNumber.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

namespace
{
// Below 0 it takes, if the player has so much.
class GetCurrencyCheat : public FieldButtonCheat
{
public:
    GetCurrencyCheat(Currency currency, std::int64_t amount)
        : FieldButtonCheat(std::to_string(amount)), _currency(currency)
    {}

    std::string GetText() const override { return "Get " + std::string(NameOf(_currency)) + " currency"; }
    bool Execute() override
    {
        const auto amount = ReadFieldNumber(GetFieldText());
        if (amount)
            _currencies->Change({_currency, *amount}, {RewardChangeReason::Cheat, "GetCurrencyCheat"});
        return amount.has_value();
    }

private:
    const Currency _currency;
    Needed<IPlayerCurrencyService> _currencies;
};

// A price that few can pay, for nothing.
class TryShowLackOfResourcesPopupCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Try Show LackOfResources Popup"; }
    void Execute() override
    {
        SellMissingGoodsRequest request{.why = {RewardChangeReason::Cheat, "Cheat"}};
        request.countAnew = [this](SellMissingGoodsRequest& asked) {
            asked.missing = _rewards->FindMissing(GetPrice());
            asked.price = _rewards->GetHardCurrencyPrice(asked.missing);
        };
        request.buy = [this, count = request.countAnew, why = request.why] {
            SellMissingGoodsRequest asked;
            count(asked);
            const CurrencyAmount gems{Currency::HardCurrency, asked.price.value_or(0)};
            if (!_rewards->Pay({{gems}, {}, {}}, why))
            {
                _events->Ask(SellMissingGoodsRequest{.missing = {{gems}, {}, {}}, .why = why});
                return Refusal{RefusalReason::TooExpensive};
            }
            _rewards->Give(asked.missing, why);
            _rewards->Pay(GetPrice(), why);
            return Refusal();
        };
        request.countAnew(request);
        if (!request.missing.IsEmpty())
            _events->Ask(request);
    }

private:
    static RewardCollection GetPrice()
    {
        return {{{Currency::Coins, 150}, {Currency::Special, 100}, {Currency::Special2, 50}},
                {{ItemId::Stone, 2}, {ItemId::Wood, 1}, {ItemId::WoodPlank_Prairies, 3}},
                {}};
    }

    Needed<RewardService> _rewards;
    Needed<EventManager> _events;
};
} // namespace

Cheats MakeCurrencyCheats(const CheatFactory& factory)
{
    Cheats cheats;
    for (const Currency currency : {Currency::Coins, Currency::Special, Currency::Special2, Currency::HardCurrency})
        cheats.push_back(factory.Create<GetCurrencyCheat>(currency, 500));
    cheats.push_back(factory.Create<TryShowLackOfResourcesPopupCheat>());
    return cheats;
}
