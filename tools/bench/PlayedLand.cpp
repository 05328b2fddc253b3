#include "tools/bench/PlayedLand.hpp"

#include "engine/base/Worker.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/scene/World.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/app/GameScopes.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/LevelLoadingService.hpp"

#include <chrono>
#include <cstdlib>
#include <ctime>
#include <thread>

namespace
{
constexpr double FrameLength = 1.0 / 60;
constexpr auto Pause = std::chrono::milliseconds(3);

// What this thread has worked, in milliseconds: not the time in which other programs had its processor.
double ReadWork()
{
    timespec work{};
    ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &work);
    return static_cast<double>(work.tv_sec) * 1e3 + static_cast<double>(work.tv_nsec) / 1e6;
}

std::filesystem::path PrepareData()
{
    const std::filesystem::path data = std::filesystem::temp_directory_path() / "dustmere-bench";
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(data, error))
        if (entry.path().filename() != "pictures" && entry.path().filename() != "shaders")
            std::filesystem::remove_all(entry.path(), error);
    return data;
}
} // namespace

PlayedLand::PlayedLand(const std::string& level, int lines)
    : _options(MakeOptions(_time, level, lines)), _engine(_options.engine)
{
    StartGame(_engine, _options.game);
    for (int frame = 0; !IsPlaying(); ++frame)
    {
        if (frame > 3600)
            throw std::runtime_error(level + " did not open.");
        Logic();
    }
}

PlayedLand::~PlayedLand()
{
    _engine.Tell(ApplicationNotice::Quit);
}

ProgramOptions PlayedLand::MakeOptions(const ManualTime& time, const std::string& level, int lines)
{
    setenv("GALLIUM_NOOP", "true", 0);
    std::vector<std::string> others;
    char program[] = "bench";
    char* arguments[] = {program};
    ProgramOptions options = ProgramOptions::Read(1, arguments, others);
    options.game.scene = level;
    options.engine.data = PrepareData();
    options.engine.seed = 1;
    options.engine.time = &time;
    options.engine.isSilent = true;
    options.engine.display.width = lines * 16 / 9;
    options.engine.display.height = lines;
    options.engine.display.isHidden = true;
    options.engine.display.waitsForScreen = false;
    return options;
}

const Scope& PlayedLand::GetCommon() const
{
    return _engine.GetScope().Get<World>().FindScene(SceneNames::GameplayCommon)->GetScope();
}

TrailhandEntity& PlayedLand::GetHero() const
{
    return *Get<GameplayManagementService>().GetTrailhandEntity();
}

bool PlayedLand::IsPlaying() const
{
    return _engine.GetScope().Get<World>().FindScene(SceneNames::GameplayCommon) &&
           Get<GameplayManagementService>().GetTrailhandEntity() && !IsTravelling();
}

std::vector<std::string> PlayedLand::GetLevels() const
{
    std::vector<std::string> levels;
    for (const auto& entry : std::filesystem::directory_iterator(_options.game.content / "scenes"))
        if (const std::string name = entry.path().stem().string();
            Get<Scenes>().StandsIn(name, SceneNames::GameplayCommon) && name != SceneNames::GameplayCommon)
            levels.push_back(name);
    const auto& levelLoading = Get<LevelLoadingService>();
    const auto isLand = [&](const std::string& name) {
        return std::ranges::any_of(MembersOf<BiomeId>(), [&](const auto& biome) {
            return levelLoading.FindLevelName(biome.value, GameLevelType::BiomeArea) == name;
        });
    };
    std::sort(levels.begin(), levels.end(), [&](const std::string& a, const std::string& b) {
        return std::pair(!isLand(a), a) < std::pair(!isLand(b), b);
    });
    return levels;
}

bool PlayedLand::IsTravelling() const
{
    return Get<LevelLoadingService>().IsInScreenTransition();
}

void PlayedLand::Enter(const std::string& level)
{
    Get<LevelLoadingService>().LoadLevel({.level = level}).IgnoreErrors();
}

void PlayedLand::Logic()
{
    _engine.GetScope().Get<Worker>().WaitForAll();
    _time.Pass(FrameLength);
    _engine.RunFrame();
}

void PlayedLand::Frame()
{
    Logic();
    _engine.Draw();
}

double PlayedLand::TimeFrame()
{
    std::this_thread::sleep_for(Pause);
    _engine.GetScope().Get<Worker>().WaitForAll();
    _time.Pass(FrameLength);
    const double before = ReadWork();
    _engine.RunFrame();
    _engine.Draw();
    return ReadWork() - before;
}
