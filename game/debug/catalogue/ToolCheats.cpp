#include "game/config/Config.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/debug/BugReport.hpp"
#include "game/debug/FrameRateDisplay.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/meta/GameActionsService.hpp"

namespace
{
// Everything that waits for a game action which the settings name: shop, skills, notebook and the like.
class UnlockFeaturesCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Unlock Features"; }
    void Execute() override
    {
        const FeatureSettings& settings = _config->featureSettings;
        for (const std::string* trigger :
             {&settings.unlockJourneyTrigger, &settings.unlockSprintTrigger, &settings.unlockNotebookTrigger,
              &settings.unlockTrailhandSkillsTrigger, &settings.unlockOffersTrigger, &settings.unlockShopTrigger,
              &settings.unlockPopResourcesTrigger, &settings.unlockMuleTrigger,
              &settings.unlockPremiumHorseTrialTrigger, &settings.unlockAutoLootTrigger,
              &settings.unlockDailyTasksTrigger, &settings.unlockColdSkillsTrigger, &settings.showDestroyItemsTrigger,
              &settings.openTownGateTrigger})
            _actions->TriggerGameAction(*trigger);
    }

private:
    Needed<const Config> _config;
    Needed<GameActionsService> _actions;
};

class ReportBugCheat : public FieldButtonCheat
{
public:
    ReportBugCheat() : FieldButtonCheat("Summary") {}

    std::string GetText() const override { return "Report Bug"; }
    bool IsEnabled() const override { return !_report->IsUnderWay(); }
    bool Execute() override { return _report->Make(GetFieldText()); }

private:
    Needed<BugReport> _report;
};

class FpsCounterCheat : public ToggleCheat
{
public:
    std::string GetText() const override { return "FPS Counter"; }

protected:
    void OnToggled() override { _display->SetShown(IsToggled()); }

private:
    Needed<FrameRateDisplay> _display;
};

class SpeedUpAnimationsCheat : public ToggleCheat
{
public:
    std::string GetText() const override { return "Speed Up Animations (camera movements, dialogs...)"; }

protected:
    void OnToggled() override { _state->shouldSpeedUpAnimations = IsToggled(); }

private:
    Needed<CheatState> _state;
};
} // namespace

Cheats MakeToolCheats(const CheatFactory& factory)
{
    return {factory.Create<UnlockFeaturesCheat>(), factory.Create<ReportBugCheat>(), factory.Create<FpsCounterCheat>(),
            factory.Create<SpeedUpAnimationsCheat>()};
}
