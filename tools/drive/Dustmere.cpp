#include "tools/drive/Dustmere.hpp"

#include "engine/scene/Scenes.hpp"
#include "game/app/GameTypes.hpp"

Program MakeDustmere(const ProgramOptions& options)
{
    return {options.engine, options.utc, [game = options.game](Engine& engine) {
                AddGameTypes(engine.GetTypes(), engine.GetClasses());
                ComposeApplication(engine.GetScope(), game);
                SetCompositions(engine.GetScope().Get<Scenes>());
                engine.Start();
                StartGame(engine.GetScope(), game);
            }};
}
