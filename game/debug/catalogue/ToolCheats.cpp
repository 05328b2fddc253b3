#include "game/config/Config.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/debug/BugReport.hpp"
#include "game/debug/FrameRateDisplay.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/meta/GameActionsService.hpp"
#include "game/meta/UnlockTriggers.hpp"

void ListToolCheats(CheatList& cheats)
{
    // Everything that waits for a game action which the settings name: shop, skills, notebook and the like.
    cheats.Button("Unlock Features", [](const Config& config, GameActionsService& actions) {
        for (const std::string_view trigger : GetUnlockTriggers(config.featureSettings))
            actions.TriggerGameAction(trigger);
    });
    cheats.Field(
        "Report Bug", "Summary", [](const std::string& summary, BugReport& report) { return report.Make(summary); },
        [&report = cheats.GetGame().Get<BugReport>()] { return !report.IsUnderWay(); });
    cheats.Toggle("FPS Counter", [](bool isShown, FrameRateDisplay& display) { display.SetShown(isShown); });
    cheats.Toggle("Speed Up Animations (camera movements, dialogs...)",
                  [](bool isOn, CheatState& state) { state.shouldSpeedUpAnimations = isOn; });
}
