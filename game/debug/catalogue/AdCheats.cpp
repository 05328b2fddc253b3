#include "game/debug/catalogue/Catalogue.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "game/shop/adverts/InterstitialsService.hpp"

namespace
{
class AddInterstitialTokensCheat : public IButtonCheat
{
public:
    void Construct(InterstitialsService& interstitials) { _interstitials = &interstitials; }
    std::string GetText() const override { return "Add 1 interstitial token"; }
    void Execute() override
    {
        _interstitials->SetInterstitialRetriggerValue(_interstitials->GetInterstitialRetriggerValue() + 1);
    }

private:
    InterstitialsService* _interstitials = nullptr;
};

class InterstitialRetriggerValueLogCheat : public ILogCheat
{
public:
    void Construct(InterstitialsService& interstitials) { _interstitials = &interstitials; }
    std::string GetText() const override { return "Interstitial Retrigger Value: " + GetValue(); }
    std::string GetValue() const override { return std::to_string(_interstitials->GetInterstitialRetriggerValue()); }

private:
    InterstitialsService* _interstitials = nullptr;
};

// The sandbox asks how adverts end from now on.
class AdsTestSuiteCheat : public IButtonCheat
{
public:
    void Construct(AdsService& ads) { _ads = &ads; }
    std::string GetText() const override { return "Launch Test Suite"; }
    void Execute() override { _ads->LaunchTestSuite(); }

private:
    AdsService* _ads = nullptr;
};
} // namespace

Cheats MakeAdCheats(const CheatFactory& factory)
{
    return {factory.Create<AddInterstitialTokensCheat>(), factory.Create<InterstitialRetriggerValueLogCheat>(),
            factory.Create<AdsTestSuiteCheat>()};
}
