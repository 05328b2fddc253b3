#include "tools/drive/Dustmere.hpp"

#include "game/debug/CheatController.hpp"
#include "game/debug/DebugTools.hpp"

namespace
{
// "Get item = Twigs"
std::string Cheat(Engine& engine, const std::string& line)
{
    const CheatController* const cheats = FindCheats(engine);
    if (!cheats)
        throw std::runtime_error("play has not begun yet");
    const std::size_t equals = line.find(" = ");
    return equals == std::string::npos ? cheats->Call(line, {})
                                       : cheats->Call(line.substr(0, equals), line.substr(equals + 3));
}
} // namespace

Program MakeDustmere(const ProgramOptions& options)
{
    GameOptions game = options.game;
    AddDebugTools(game);
    return {options.engine, options.utc, [game](Engine& engine) { StartGame(engine, game); }, {}, Cheat};
}
