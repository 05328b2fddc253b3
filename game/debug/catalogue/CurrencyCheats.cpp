#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/debug/catalogue/FieldNumber.hpp"

namespace
{
// Below 0 it takes, if the player has so much.
class GetCurrencyCheat : public FieldButtonCheat
{
public:
    GetCurrencyCheat(Currency currency, std::int64_t amount)
        : FieldButtonCheat(std::to_string(amount)), _currency(currency)
    {}
    void Construct(IPlayerCurrencyService& currencies) { _currencies = &currencies; }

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
    IPlayerCurrencyService* _currencies = nullptr;
};
} // namespace

Cheats MakeCurrencyCheats(const CheatFactory& factory)
{
    Cheats cheats;
    for (const Currency currency : {Currency::Coins, Currency::Special, Currency::Special2, Currency::HardCurrency})
        cheats.push_back(factory.Create<GetCurrencyCheat>(currency, 500));
    return cheats;
}
