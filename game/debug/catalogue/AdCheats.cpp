#include "game/debug/catalogue/Catalogue.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "game/shop/adverts/InterstitialsService.hpp"

namespace
{
class AddInterstitialTokensCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Add 1 interstitial token"; }
    void Execute() override
    {
        _interstitials->SetInterstitialRetriggerValue(_interstitials->GetInterstitialRetriggerValue() + 1);
    }

private:
    Needed<InterstitialsService> _interstitials;
};

class InterstitialRetriggerValueLogCheat : public ILogCheat
{
public:
    std::string GetText() const override { return "Interstitial Retrigger Value: " + GetValue(); }
    std::string GetValue() const override { return std::to_string(_interstitials->GetInterstitialRetriggerValue()); }

private:
    Needed<InterstitialsService> _interstitials;
};

// The sandbox asks how adverts end from now on.
class AdsTestSuiteCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Launch Test Suite"; }
    void Execute() override { _ads->LaunchTestSuite(); }

private:
    Needed<AdsService> _ads;
};
} // namespace

Cheats MakeAdCheats(const CheatFactory& factory)
{
    return {factory.Create<AddInterstitialTokensCheat>(), factory.Create<InterstitialRetriggerValueLogCheat>(),
            factory.Create<AdsTestSuiteCheat>()};
}
