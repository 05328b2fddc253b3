// The whole game, from its start up to the hero in the Prairies or another level, played by a test:
//
//     PlayedGame game;
//     CattleEntity& turkey = game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {2, 0});        // beside the hero
//     EXPECT_TRUE(game.Until(5, [&] { return turkey.IsAttached(); }));
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Worker.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/sandbox/PhoneScript.hpp"
#include "engine/scene/Scenes.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/app/GameScopes.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "server/GameServer.hpp"
#include "tests/support/TestEngine.hpp"

class PlayedGame : public Owner
{
public:
    static constexpr float Frame = 1 / 60.0f;

    // With a sound device, it is heard. Tools may join it (AddDebugTools).
    explicit PlayedGame(const std::string& level = "PrairiesLevel", std::shared_ptr<SoundDevice> device = nullptr,
                        void (*addTools)(GameOptions&) = nullptr)
        : _engine(MakeSettings(std::move(device)))
    {
        GameOptions options;
        options.content = SOURCE_FOLDER "/content";
        options.server = FindServer();
        options.scene = level;
        if (addTools)
            addTools(options);
        StartGame(_engine, options);
        _engine.GetScope().Get<PhoneScript>().SetSheets(nullptr); // nobody is there to answer them
        const auto isPlaying = [this] {
            const Scene* const common = GetWorld().FindScene(SceneNames::GameplayCommon);
            return common && GetHero() && !Get<LevelLoadingService>().IsInScreenTransition();
        };
        if (!Until(60, isPlaying))
            throw std::runtime_error("The game did not begin.");
        HearAllDialogs();
        Get<CheatState>().shouldSpeedUpAnimations = true; // what is new comes and goes at once
    }

    World& GetWorld() const { return _engine.GetScope().Get<World>(); }
    // Whatever the game's levels can ask for.
    Scope& GetScope() const { return GetWorld().FindScene(SceneNames::GameplayCommon)->GetScope(); }
    template <class T>
    T& Get() const
    {
        return GetScope().Get<T>();
    }
    TrailhandEntity* GetHero() const { return Get<GameplayManagementService>().GetTrailhandEntity(); }

    // Seen from the hero.
    template <class T>
    T& Add(NonPlayerEntityId id, Vector2 at)
    {
        return static_cast<T&>(Get<NonPlayerEntityFactory>().Create(id, 0, GetHero()->GetPosition() + at, false));
    }
    // For components that only a test has, before the first of them is made.
    template <class T, class... Bases>
    void AddType(std::string name)
    {
        _engine.GetTypes().Add<T, Bases...>(std::move(name));
    }
    GameObject& AddObject(const std::string& name, Vector2 at)
    {
        GameObject& object = GetWorld().Create(name);
        object.SetPosition(GetHero()->GetPosition() + at);
        return object;
    }
    // Of the whole country: a new player has none of them.
    void RepairBridges()
    {
        auto& levels = Get<IPlayerDataService>().GetPlayerData().buildingsData.buildingsLevel;
        for (const auto& [bridge, name] : MembersOf<BuildingId>())
            if (name.starts_with("AreaBarrier"))
            {
                levels[bridge] = 1;
                Get<EventManager>().Raise(BuildingUpgradedEvent{bridge, 1});
            }
        Wait(0.5f);
    }

    // As the phone does when he turns away and comes back.
    void Tell(ApplicationNotice notice) { _engine.Tell(notice); }
    // He turns away for so long; the phone stays awake.
    void BeAway(double seconds)
    {
        Tell(ApplicationNotice::Pause);
        _time.Pass(seconds);
        Tell(ApplicationNotice::Resume);
        NextFrame();
    }

    void NextFrame()
    {
        _engine.GetScope().Get<Worker>().WaitForAll();
        _time.Pass(Frame);
        _engine.RunFrame();
    }
    void Wait(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += Frame)
            NextFrame();
    }
    // False if it has not come true in that time.
    bool Until(float seconds, const std::function<bool()>& isTrue)
    {
        for (float passed = 0; passed < seconds; passed += Frame)
        {
            if (isTrue())
                return true;
            NextFrame();
        }
        return isTrue();
    }
    void Hold(Key key, float seconds)
    {
        auto& input = _engine.GetScope().Get<Input>();
        input.PressKey(key);
        Wait(seconds);
        input.ReleaseKey(key);
        NextFrame();
    }

private:
    // One for all games of the program: each is another player there.
    static std::string FindServer()
    {
        static const TemporaryFolder folder;
        static const GameServer server({0, folder / "server", SOURCE_FOLDER "/content/config", "key", {}});
        return "http://key@127.0.0.1:" + std::to_string(server.GetPort());
    }

    // So that nobody interrupts what a test plays.
    void HearAllDialogs()
    {
        ProgressionData& progression = Get<IPlayerDataService>().GetPlayerData().progressionData;
        progression.dialogsWaiting.clear();
        for (const DialogRow& dialog : Get<IConfigService>().GetConfig().dialogs)
            progression.dialogsSeen.push_back(dialog.id);
    }

    EngineSettings MakeSettings(std::shared_ptr<SoundDevice> device) const
    {
        EngineSettings settings = MakeTestEngine(_folder, _time);
        settings.product.name = _folder.GetPath().filename(); // a device knows its player by it
        settings.soundDevice = std::move(device);
        return settings;
    }

    TemporaryFolder _folder;
    ManualTime _time;
    mutable Engine _engine;
};
