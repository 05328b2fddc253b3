#include "engine/base/Worker.hpp"
#include "engine/scene/Scenes.hpp"
#include "game/app/GameScopes.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/screen/ConnectionLostPopup.hpp"
#include "server/GameServer.hpp"
#include "tests/support/TestEngine.hpp"

#include <gtest/gtest.h>

// A phone that lies on the table with "connection lost" on its screen goes on by itself, also hours later.
TEST(GameStarts, GoOnOnceTheServerIsThere)
{
    TemporaryFolder folder;
    GameServerSettings server{0, folder / "server", SOURCE_FOLDER "/content/config", "key", {}};
    server.sessions.now = [] {
        return 1797961587;
    };
    server.port = GameServer(server).GetPort(); // free, and nobody answers there yet

    ManualTime time;
    Engine engine(MakeTestEngine(folder, time));
    GameOptions options;
    options.content = SOURCE_FOLDER "/content";
    options.server = "http://key@127.0.0.1:" + std::to_string(server.port);
    StartGame(engine, options);
    auto& world = engine.GetScope().Get<World>();
    const auto passSeconds = [&](double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.1)
        {
            engine.GetScope().Get<Worker>().WaitForAll();
            time.Pass(0.1);
            engine.RunFrame();
        }
    };
    passSeconds(2 * 3600);

    const auto shown = world.FindScene(SceneNames::Application)->FindAll<ConnectionLostPopup>();
    ASSERT_EQ(shown.size(), 1u);
    const GameServer running(server);
    passSeconds(20);
    EXPECT_FALSE(shown[0]->GetObject().IsActive());
    EXPECT_TRUE(world.FindScene(SceneNames::Intro));
}
