#include "engine/base/Random.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/LootRows.hpp"
#include "game/contracts/LuckySpinner.hpp"
#include "game/contracts/Popups.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/meta/dialogs/DialogService.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/buildings/WelcomeBackService.hpp"

void ListPopupCheats(CheatList& cheats)
{
    cheats.Field("Start Dialog", "",
                 [](const std::string& id, DialogService& dialogs) { return dialogs.OpenDialogWhenPossible(id); });
    cheats.Button("Try Show Welcome Back Popup", [](BuildingsData& record, WelcomeBackService& welcome) {
        record.lastWelcomeBackPopupDisplayDateTime = {};
        welcome.TryShow().IgnoreErrors();
    });
    // Any of them, if there is none of that id.
    cheats.Field("Show LuckySpinner", "lucky_spinner_id",
                 [](const std::string& id, const Config& config, GameplayManagementService& gameplay, IRandom& random,
                    EventManager& events) {
                     const auto& spinners = config.luckySpinners;
                     const LuckySpinnerRow* const named = spinners.Find(id);
                     const LuckySpinnerRow* const spinner = named ? named : random.Pick(spinners);
                     TrailhandEntity* const hero = gameplay.GetTrailhandEntity();
                     return hero && spinner &&
                            events.Ask(OpenPopup(LuckySpinnerPopupPayload{spinner->id, &hero->GetObject()}));
                 });
}
