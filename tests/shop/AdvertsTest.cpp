#include "engine/base/TimeScaleService.hpp"
#include "engine/sandbox/PhoneStage.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/settings/AdvertSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Input.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/reserve/OwnConsentForm.hpp"
#include "game/services/consent/AdvertisingIdentifier.hpp"
#include "game/shop/adverts/AdsModule.hpp"
#include "game/shop/adverts/AdsModuleTracker.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "game/shop/adverts/InterstitialsService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

TEST(Adverts, AVideoPaysOnceHoweverItEnds)
{
    PlayedGame game;
    auto& ads = game.Get<AdsService>();
    const struct
    {
        AdvertEnding ending;
        int rewards;
    } cases[] = {{AdvertEnding::Rewarded, 1},     {AdvertEnding::RewardFirst, 1}, {AdvertEnding::RewardLate, 1},
                 {AdvertEnding::RewardUntold, 1}, {AdvertEnding::BrokenOff, 0},   {AdvertEnding::EndUntold, 1},
                 {AdvertEnding::Rewarded, 1}};
    for (const auto& [ending, rewards] : cases)
    {
        game.Get<PhoneScript>().SetAdvertEnding(ending);
        int earned = 0;
        const auto video = ads.Show("Test", {});
        ASSERT_TRUE(video) << NameOf(ending);
        video->earned.Then(ads, [&] { ++earned; }).IgnoreErrors();
        game.Wait(1);
        EXPECT_FALSE(game.Get<ITimeScaleService>().GetTimeScaleReasons().empty()) << "the game stands still";
        game.Wait(ending == AdvertEnding::EndUntold ? 125 : 40);
        EXPECT_EQ(earned, rewards) << NameOf(ending);
        EXPECT_TRUE(video->ended.IsSettled()) << NameOf(ending);
    }
}

// The phone takes a moment to show a video or the form about his data. Who taps again meanwhile neither hears that
// there is none nor is asked twice.
TEST(Adverts, ASecondTapChangesNothing)
{
    PlayedGame game;
    auto& ads = game.Get<AdsService>();
    int complaints = 0, forms = 0;
    game.Get<EventManager>().Listen<RewardedVideoUnavailableEvent>(game, [&](const auto&) { ++complaints; });
    game.Get<EventManager>().Listen<TrackedEvent>(
        game, [&](const TrackedEvent& event) { forms += event.eventName == "ADSCONSENT_POPUP_SHOWN"; });
    game.Get<PhoneScript>().SetReaction("Consent=Yes:1");
    ads.ShowPrivacyOptions();
    ads.ShowPrivacyOptions();
    EXPECT_EQ(forms, 1);
    game.Wait(2);
    ads.ShowPrivacyOptions();
    EXPECT_EQ(forms, 2);
    game.Wait(2);

    const auto video = ads.Show("Test", {});
    ASSERT_TRUE(video);
    EXPECT_FALSE(ads.Show("Test", {}));
    game.Wait(40);
    EXPECT_TRUE(video->earned.IsResolved());
    EXPECT_EQ(complaints, 0);
    EXPECT_TRUE(ads.Show("Test", {}));
}

// The phone may end the game in the second between the end of a video and its reward.
TEST(Adverts, AVideoThatWasSeenPaysAlsoAfterARestart)
{
    PlayedGame game;
    auto& ads = game.Get<AdsService>();
    std::string& unpaid = game.Get<IPlayerDataService>().GetPlayerData().adsData.unpaidVideo;
    game.Get<PhoneScript>().SetAdvertEnding(AdvertEnding::RewardLate);
    const auto video = ads.Show("FreeGems", {});
    ASSERT_TRUE(video && game.Until(60, [&] { return video->ended.IsResolved(); }));
    EXPECT_FALSE(video->earned.IsSettled());
    EXPECT_EQ(unpaid, "FreeGems");
    game.Wait(2);
    EXPECT_TRUE(video->earned.IsResolved());
    EXPECT_EQ(unpaid, "");

    unpaid = "FreeGems"; // as the next start finds it
    for (const auto& [placement, isPaidAtOnce] :
         {std::pair("Cave", false), std::pair("FreeGems", true), std::pair("FreeGems", false)})
    {
        const auto next = ads.Show(placement, {});
        ASSERT_TRUE(next);
        game.Wait(0.1f);
        EXPECT_EQ(next->earned.IsResolved(), isPaidAtOnce) << placement;
        game.Wait(isPaidAtOnce ? 0 : 40);
    }
}

// As soon as the game is in front again, whether anybody says so or not.
TEST(Adverts, AnUntoldEndDoesNotHoldTheGame)
{
    PlayedGame game;
    auto& ads = game.Get<AdsService>();
    game.Get<PhoneScript>().SetAdvertEnding(AdvertEnding::EndUntold);
    const auto video = ads.Show("Test", {});
    ASSERT_TRUE(video);
    ads.OnApplication(ApplicationNotice::FocusLost);
    game.Wait(200); // it was a long one
    EXPECT_FALSE(video->ended.IsSettled());
    ads.OnApplication(ApplicationNotice::FocusGained);
    game.Wait(4);
    EXPECT_TRUE(video->earned.IsResolved());
    EXPECT_TRUE(game.Get<ITimeScaleService>().GetTimeScaleReasons().empty());
    EXPECT_FALSE(game.Get<AdsModuleTracker>().GetInterruptionToken().isActive) << "his session could end now";
}

// Whatever the law says, and whether it is known.
TEST(Adverts, ANoIsANo)
{
    for (const char* const law : {"ConsentRequired=No", "ConsentRequired=Yes", "ConsentUpdate=Failed"})
    {
        static const char* asked;
        asked = law;
        PlayedGame game("PrairiesLevel", nullptr, [](GameOptions& options) { options.phone = {"Consent=Yes", asked}; });
        auto& consent = game.Get<UserConsentModule>();
        const auto answer = [&](const char* reaction) {
            game.Get<PhoneScript>().SetReaction(reaction);
            game.Get<AdsService>().ShowPrivacyOptions();
            game.Wait(0.5f);
            return consent.MayPersonalise();
        };
        EXPECT_FALSE(answer("Consent=No")) << law;
        std::string id;
        game.Get<AdvertisingIdentifier>().Get().Then(game, [&](const std::string& told) { id = told; }).IgnoreErrors();
        game.Wait(0.5f);
        EXPECT_EQ(id, IAdvertisingId::None) << law;
        consent.Learn(game.Get<IConsentForm>()); // as at the next start
        EXPECT_FALSE(consent.MayPersonalise()) << law;
        EXPECT_EQ(answer("Consent=Yes"), std::string_view(law) != "ConsentUpdate=Failed") << law;
    }
}

// The game's own question, where there is no form of the law's. A no lasts, also over the next start.
TEST(Adverts, TheGamesOwnFormKeepsItsAnswers)
{
    PlayedGame game;
    auto& consent = game.Get<UserConsentModule>();
    ByHand<OwnConsentForm> form;
    form.Take(game.GetScope());
    std::vector<std::string> told;
    game.Get<EventManager>().Listen<TrackedEvent>(game, [&](const TrackedEvent& event) {
        if (const EventValue* const button = event.eventData.Find("button"); event.eventName == "POPUP_SCREEN_CLICKED")
            told.push_back(ToText(*button));
    });
    const struct
    {
        const char* button;
        bool isAllowed;
    } cases[] = {{"Deny", false}, {"Cancel", false}, {"Accept", true}, {"Cancel", true}, {"Deny", false}};
    for (const auto& [button, isAllowed] : cases)
    {
        bool isDismissed = false;
        form.ShowPrivacyOptions([&](const std::string& error) { isDismissed = error.empty(); });
        game.Wait(1);
        game.GetWorld().ForEach<PhoneSheet>([&](PhoneSheet& sheet) {
            for (Button* const found : sheet.GetObject().FindAllInChildren<Button>())
                if (found->GetObject().GetName() == button)
                    return found->tapped.Notify();
        });
        EXPECT_TRUE(game.Until(2, [&] { return isDismissed; })) << button;
        consent.Learn(form); // as at the next start
        EXPECT_EQ(consent.MayPersonalise(), isAllowed) << button;
    }
    EXPECT_EQ(told, (std::vector<std::string>{"deny", "cancel", "accept", "cancel", "deny"}));
}

// Where the law wants to know, nobody is asked for adverts before the player has answered.
TEST(Adverts, TheFormComesFirst)
{
    const struct
    {
        const char* answer;
        bool hasVideos;
    } cases[] = {{"Consent=Yes", true},
                 {"Consent=No", true},
                 {"Consent=Failed", false},
                 {"ConsentUpdate=Failed", false},
                 {"ConsentUpdate=Never", false}};
    static const char* answer;
    for (const auto& [reaction, hasVideos] : cases)
    {
        answer = reaction;
        PlayedGame game("PrairiesLevel", nullptr,
                        [](GameOptions& options) { options.phone = {"ConsentRequired=Yes", "Consent=Yes", answer}; });
        auto& ads = game.Get<AdsService>();
        EXPECT_EQ(ads.IsAvailable(), hasVideos) << reaction;
        if (hasVideos)
        {
            game.Get<AdsModule>().ResetCmpInformation();
            EXPECT_FALSE(game.Get<AdsModule>().LoadInterstitial()) << "he has to answer anew";
            continue;
        }
        // The network is back, and he wants to see one.
        game.Wait(20);
        game.Get<PhoneScript>().SetReaction("ConsentUpdate=Yes");
        game.Get<PhoneScript>().SetReaction("Consent=Yes");
        EXPECT_FALSE(ads.Show("Test", {}));
        EXPECT_TRUE(game.Until(2, [&] { return ads.IsAvailable(); })) << reaction;
    }
}

TEST(Adverts, DeedsAddUpToOneBetweenTripsUntilTheyAreBoughtOff)
{
    PlayedGame game;
    auto& interstitials = game.Get<InterstitialsService>();
    const Config& config = game.Get<IConfigService>().GetConfig();
    const int needed = config.advertSettings.adsInterstitialTriggerValue;
    const auto doDeeds = [&] {
        for (int deed = 0; deed < needed; ++deed)
            game.Get<EventManager>().Raise(
                GameActionTriggeredEvent{config.interstitialTriggers.begin()->gameActionId, 1});
    };
    int shown = 0;
    game.Get<AdsModule>().interstitial.onAdStartShow.Listen(game, [&] { ++shown; });
    game.Wait(2); // until it is loaded
    game.Get<PhoneScript>().SetAdvertEnding(AdvertEnding::BrokenOff);
    doDeeds();
    EXPECT_EQ(interstitials.GetInterstitialRetriggerValue(), needed) << "no more than that";
    EXPECT_TRUE(game.Until(10, [&] { return shown == 1; }));
    game.Wait(40);
    {
        const Hold talk = BlockInput(game.Get<EventManager>(), InputType::Player, "a talk");
    }
    game.Wait(3);
    EXPECT_EQ(shown, 1) << "the next deed makes up for what broke off";

    game.Get<PhoneScript>().SetAdvertEnding(AdvertEnding::Rewarded);
    doDeeds();
    EXPECT_TRUE(game.Until(10, [&] { return shown == 2; }));
    game.Wait(40);
    EXPECT_EQ(interstitials.GetInterstitialRetriggerValue(), 0);
    EXPECT_EQ(shown, 2) << "and no other one after it";

    game.Get<RewardService>().Give({{}, {}, {{AbstractRewardId::NoAds, 1}}}, {});
    doDeeds();
    game.Wait(10);
    EXPECT_EQ(interstitials.GetInterstitialRetriggerValue(), 0);
    EXPECT_EQ(shown, 2);
}
