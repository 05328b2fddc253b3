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
#include "game/debug/CattleEffectivenessScoreDisplay.hpp"
#include "game/debug/DebugHealthDisplay.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/debug/catalogue/LoadLevelNow.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/GoalGateService.hpp"

#include <cstdlib>

namespace
{
// Three steps from the hero, in any direction.
void SpawnEntity(NonPlayerEntityId id, GameplayManagementService& gameplay, World& world, IRandom& random)
{
    const TrailhandEntity* const hero = gameplay.GetTrailhandEntity();
    if (id == NonPlayerEntityId::None || !hero)
        return;
    const Scene& common = *world.FindScene(SceneNames::GameplayCommon); // where there is a hero, there is one
    const Vector2 place = hero->GetObject().GetPosition() + random.OnUnitCircle() * 3.0f;
    common.GetScope().Get<NonPlayerEntityFactory>().Create(id, 0, place, true);
}

void ResetGoalGate(GoalGateId gate, GoalGateService& gates, LevelLoadingService& levels)
{
    if (gate == GoalGateId::None)
        return;
    gates.ResetGoalGateProgress(gate);
    // The gates of a level look at their progress when it begins.
    LoadLevelNow(levels, {.level = levels.FindLevelName(BiomeId::Mountains, GameLevelType::BiomeArea),
                          .reason = LevelLoadReason::Cheat,
                          .transition = ScreenTransitionType::Fade});
}
} // namespace

void ListMiscCheats(CheatList& cheats)
{
    cheats.Choice("Spawn entity", SpawnEntity);
    cheats.Toggle("Debug Health Display", [](bool isShown, DebugHealthDisplay& display) { display.SetShown(isShown); });
    cheats.Toggle("Cattle Effectiveness", CattleEffectivenessScoreDisplay::Show);
    cheats.Button("Schedule Local Notification (1 minute)",
                  [](EventManager& events, const ITimeProviderService& calendar) {
                      events.Ask(ScheduleNotificationRequest{"Dustmere", "This is a local notification",
                                                             calendar.GetCurrentDateTimeUtc().AddSeconds(60)});
                  });
    cheats.Button("Force Crash", [] { std::abort(); });
    cheats.Log("GraphicsApi", [] { return std::string(GetGraphicsApi()); }, true);
    cheats.Choice("Reset goal gate progress", ResetGoalGate);
}
