#include "game/config/Config.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/debug/BugReport.hpp"
#include "game/debug/FrameRateDisplay.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/meta/GameActionsService.hpp"

void ListToolCheats(CheatList& cheats)
{
    // Everything that waits for a game action which the settings name: shop, skills, notebook and the like.
    cheats.Button("Unlock Features", [](const Config& config, GameActionsService& actions) {
        const FeatureSettings& settings = config.featureSettings;
        for (const std::string* trigger :
             {&settings.unlockJourneyTrigger, &settings.unlockSprintTrigger, &settings.unlockNotebookTrigger,
              &settings.unlockTrailhandSkillsTrigger, &settings.unlockOffersTrigger, &settings.unlockShopTrigger,
              &settings.unlockPopResourcesTrigger, &settings.unlockMuleTrigger,
              &settings.unlockPremiumHorseTrialTrigger, &settings.unlockAutoLootTrigger,
              &settings.unlockDailyTasksTrigger, &settings.unlockMapTrigger, &settings.unlockColdSkillsTrigger,
              &settings.showDestroyItemsTrigger, &settings.openTownGateTrigger})
            actions.TriggerGameAction(*trigger);
    });
    cheats.Field(
        "Report Bug", "Summary", [](const std::string& summary, BugReport& report) { return report.Make(summary); },
        [&report = cheats.GetGame().Get<BugReport>()] { return !report.IsUnderWay(); });
    cheats.Toggle("FPS Counter", [](bool isShown, FrameRateDisplay& display) { display.SetShown(isShown); });
    cheats.Toggle("Speed Up Animations (camera movements, dialogs...)",
                  [](bool isOn, CheatState& state) { state.shouldSpeedUpAnimations = isOn; });
}
