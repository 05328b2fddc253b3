#include "engine/base/Random.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/rows/LootRows.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/LuckySpinner.hpp"
#include "game/contracts/Popups.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/meta/dialogs/DialogService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/progression/buildings/WelcomeBackService.hpp"

namespace
{
class OpenDialogCheat : public FieldButtonCheat
{
public:
    OpenDialogCheat() : FieldButtonCheat("") {}

    std::string GetText() const override { return "Start Dialog"; }
    bool Execute() override { return _dialogs->OpenDialogWhenPossible(GetFieldText()); }

private:
    Needed<DialogService> _dialogs;
};

class ShowLuckySpinnerPopupCheat : public FieldButtonCheat
{
public:
    ShowLuckySpinnerPopupCheat() : FieldButtonCheat("lucky_spinner_id") {}

    std::string GetText() const override { return "Show LuckySpinner"; }
    // Any of them, if there is none of that id.
    bool Execute() override
    {
        const auto& spinners = _config->GetConfig().luckySpinners;
        const LuckySpinnerRow* spinner = spinners.Find(GetFieldText());
        if (!spinner)
            spinner = _random->Pick(spinners);
        TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
        if (!hero || !spinner)
            return false;
        _events->Ask(
            RequestPopupEvent(PopupId::LuckySpinner, LuckySpinnerPopupPayload{spinner->id, &hero->GetObject()}));
        return true;
    }

private:
    Needed<IConfigService> _config;
    Needed<GameplayManagementService> _gameplay;
    Needed<EventManager> _events;
    Needed<IRandom> _random;
};

class TryShowWelcomeBackPopupCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Try Show Welcome Back Popup"; }
    void Execute() override
    {
        _record->GetPlayerData().buildingsData.lastWelcomeBackPopupDisplayDateTime = {};
        _welcome->TryShow().IgnoreErrors();
    }

private:
    Needed<IPlayerDataService> _record;
    Needed<WelcomeBackService> _welcome;
};
} // namespace

Cheats MakePopupCheats(const CheatFactory& factory)
{
    return {factory.Create<OpenDialogCheat>(), factory.Create<TryShowWelcomeBackPopupCheat>(),
            factory.Create<ShowLuckySpinnerPopupCheat>()};
}
