#include "game/debug/catalogue/Catalogue.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "game/shop/adverts/InterstitialsService.hpp"

void ListAdCheats(CheatList& cheats)
{
    cheats.Button("Add 1 interstitial token", [](InterstitialsService& interstitials) {
        interstitials.SetInterstitialRetriggerValue(interstitials.GetInterstitialRetriggerValue() + 1);
    });
    cheats.Log("Interstitial Retrigger Value", [](const InterstitialsService& interstitials) {
        return std::to_string(interstitials.GetInterstitialRetriggerValue());
    });
    // The sandbox asks how adverts end from now on.
    cheats.Button("Launch Test Suite", [](AdsService& adverts) { adverts.LaunchTestSuite(); });
}
