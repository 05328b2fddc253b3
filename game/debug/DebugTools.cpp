#include "game/debug/DebugTools.hpp"

#include "engine/app/Engine.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/World.hpp"
#include "game/app/GameScopes.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/debug/BugReport.hpp"
#include "game/debug/CheatController.hpp"
#include "game/debug/DebugHealthDisplay.hpp"
#include "game/debug/DebugTypes.hpp"
#include "game/debug/FrameRateDisplay.hpp"
#include "game/debug/TimeScaleDebugController.hpp"

void AddDebugTools(GameOptions& options)
{
    options.addTypes = AddDebugTypes;
    options.joinGameCommon = [](Scope& scope) {
        scope.Bind<BugReport>();
        scope.Bind<FrameRateDisplay>();
        scope.Bind<DebugHealthDisplay>();
        scope.Bind<TimeScaleDebugController>();
        scope.Bind<CheatController>(10); // after all that it has cheats for
    };
}

CheatController* FindCheats(Engine& engine)
{
    const Scene* const common = engine.GetScope().Get<World>().FindScene(SceneNames::GameCommon);
    return common ? common->GetScope().Find<CheatController>() : nullptr;
}
