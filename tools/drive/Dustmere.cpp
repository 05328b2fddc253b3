#include "tools/drive/Dustmere.hpp"

Program MakeDustmere(const ProgramOptions& options)
{
    return {options.engine, options.utc, [game = options.game](Engine& engine) {
                StartGame(engine, game);
            }};
}
