#include "engine/base/EventManager.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/render/ShaderProgram.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/World.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/contracts/Notifications.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/debug/DebugHealthDisplay.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/debug/catalogue/LoadLevelNow.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/GoalGateService.hpp"

#include <cstdlib>

namespace
{
// Three steps from the hero, in any direction.
class SpawnEntityCheat : public EnumButtonCheat<NonPlayerEntityId>
{
public:
    std::string GetText() const override { return "Spawn entity"; }
    void Execute() override
    {
        const NonPlayerEntityId id = GetSelectedEnumValue();
        const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
        if (id == NonPlayerEntityId::None || !hero)
            return;
        const Scene& gameplay = *_world->FindScene(SceneNames::GameplayCommon); // where there is a hero, there is one
        const Vector2 side = _random->OnUnitCircle();
        gameplay.GetScope().Get<NonPlayerEntityFactory>().Create(id, 0, hero->GetObject().GetPosition() + side * 3.0f,
                                                                 true);
    }

private:
    Needed<GameplayManagementService> _gameplay;
    Needed<World> _world;
    Needed<IRandom> _random;
};

class DebugHealthDisplayCheat : public ToggleCheat
{
public:
    std::string GetText() const override { return "Debug Health Display"; }

protected:
    void OnToggled() override { _display->SetShown(IsToggled()); }

private:
    Needed<DebugHealthDisplay> _display;
};

class LocalNotificationCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Schedule Local Notification (1 minute)"; }
    void Execute() override
    {
        _events->Ask(ScheduleNotificationRequest{"Dustmere", "This is a local notification",
                                                 _calendar->GetCurrentDateTimeUtc().AddSeconds(60)});
    }

private:
    Needed<EventManager> _events;
    Needed<const ITimeProviderService> _calendar;
};

class ForceCrashCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Force Crash"; }
    void Execute() override { std::abort(); }
};

class ShowGraphicsApiCheat : public ILogCheat
{
public:
    std::string GetText() const override { return "GraphicsApi: " + GetValue(); }
    std::string GetValue() const override { return GetGraphicsApi(); }
    bool CanCopy() const override { return true; }
};

class ResetGoalGatesCheat : public EnumButtonCheat<GoalGateId>
{
public:
    std::string GetText() const override { return "Reset goal gate progress"; }
    void Execute() override
    {
        if (GetSelectedEnumValue() == GoalGateId::None)
            return;
        _gates->ResetGoalGateProgress(GetSelectedEnumValue());
        // The gates of a level look at their progress when it begins.
        LoadLevelNow(*_levels, {.level = _levels->FindLevelName(BiomeId::Mountains, GameLevelType::BiomeArea),
                                .reason = LevelLoadReason::Cheat,
                                .transition = ScreenTransitionType::Fade});
    }

private:
    Needed<GoalGateService> _gates;
    Needed<LevelLoadingService> _levels;
};
} // namespace

Cheats MakeMiscCheats(const CheatFactory& factory)
{
    return {factory.Create<SpawnEntityCheat>(),       factory.Create<DebugHealthDisplayCheat>(),
            factory.Create<LocalNotificationCheat>(), factory.Create<ForceCrashCheat>(),
            factory.Create<ShowGraphicsApiCheat>(),   factory.Create<ResetGoalGatesCheat>()};
}
