#include "engine/base/Worker.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/ui/UiText.hpp"
#include "game/app/GameScopes.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/screen/ConnectionLostPopup.hpp"
#include "server/GameServer.hpp"
#include "tests/support/ReservedPort.hpp"
#include "tests/support/TestEngine.hpp"
#include "tests/support/TestLog.hpp"

#include <fstream>
#include <gtest/gtest.h>

namespace fs = std::filesystem;

namespace
{
// A new player's first start, with a server that may not be there yet.
class FirstStart
{
public:
    explicit FirstStart(const fs::path& content = SOURCE_FOLDER "/content")
        : _server{_port.Get(), folder / "server", content / "config", "key", {}}
    {
        _server.sessions.now = [] {
            return 1797961587;
        };
        EngineSettings settings = MakeTestEngine(folder, _time);
        settings.content = content;
        _engine = std::make_unique<Engine>(settings);
        GameOptions options;
        options.content = content;
        options.server = "http://key@127.0.0.1:" + std::to_string(_server.port);
        StartGame(*_engine, options);
    }
    void StartServer() { _running = std::make_unique<GameServer>(_server); }
    void Pass(double seconds)
    {
        constexpr double LongestFrame = 0.25;
        for (double passed = 0; passed < seconds; passed += LongestFrame)
        {
            _engine->GetScope().Get<Worker>().WaitForAll();
            _time.Pass(LongestFrame);
            _engine->RunFrame();
        }
    }
    World& GetWorld() { return _engine->GetScope().Get<World>(); }
    // Null while nothing keeps the game from beginning.
    ConnectionLostPopup* FindTrouble()
    {
        const auto shown = GetWorld().FindScene(SceneNames::Application)->FindAll<ConnectionLostPopup>();
        return shown.empty() ? nullptr : shown[0];
    }

    TemporaryFolder folder;

private:
    ManualTime _time;
    const ReservedPort _port; // nobody answers there yet
    GameServerSettings _server;
    std::unique_ptr<GameServer> _running;
    std::unique_ptr<Engine> _engine;
};
} // namespace

// A phone that lies on the table with "connection lost" on its screen goes on by itself, also hours later.
TEST(GameStarts, GoOnOnceTheServerIsThere)
{
    ExpectLog("The login to the game server failed");
    FirstStart game;
    game.Pass(2 * 3600);
    ASSERT_TRUE(game.FindTrouble());
    game.StartServer();
    game.Pass(20);
    EXPECT_FALSE(game.FindTrouble());
    EXPECT_TRUE(game.GetWorld().FindScene(SceneNames::Intro));
}

TEST(GameStarts, SayWhatIsWrong)
{
    const TemporaryFolder damaged;
    fs::copy(SOURCE_FOLDER "/content", damaged.GetPath(), fs::copy_options::recursive);
    std::ofstream(damaged / "config/horseSettings.json") << "{ \"Duchess\": ";

    ExpectLog("The login to the game server failed");
    ExpectLog("The balance cannot be handed out");
    ExpectLog("The game server does not give its balance");
    ExpectLog("No balance can be used");
    const struct
    {
        const char* title;
        fs::path content;
        bool hasServer, isFull;
    } cases[] = {{"Wire’s Down", SOURCE_FOLDER "/content", false, false},
                 {"No Room Left", SOURCE_FOLDER "/content", false, true},
                 {"Torn Pages", damaged.GetPath(), true, false}};
    for (const auto& [title, content, hasServer, isFull] : cases)
    {
        FirstStart game(content);
        if (hasServer)
            game.StartServer();
        if (isFull) // nothing can be written where a folder lies
            fs::create_directories(game.folder / "room.new/inside");
        game.Pass(60);
        ConnectionLostPopup* const trouble = game.FindTrouble();
        ASSERT_TRUE(trouble) << title;
        EXPECT_EQ(trouble->GetObject().FindChild("Plate/Title/Text")->Get<UiText>().GetText(), title);
    }
}
