// What a player sees for the first time: the ride through each land, a new level, a popup, the game itself.
#include "engine/render/Renderer.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/app/GameScopes.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/popups/PopupParts.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "tools/bench/Bench.hpp"
#include "tools/bench/PlayedLand.hpp"

#include <chrono>
#include <cstdlib>

namespace
{
constexpr int Lines = 1080;
constexpr int FramesInLand = 1490; // 25 seconds

// Through whatever stands in the way, weaving from one side of the land to the other.
void Ride(PlayedLand& land, int frames, Samples& samples)
{
    const Hold safety = land.GetHero().GetHealth().MakeInvulnerable("he is measured");
    land.GetHero().GetState().SetCollidersState(false);
    land.Press(Key::D);
    for (int frame = 0; frame < frames; ++frame)
    {
        const Key across = frame / 240 % 2 == 0 ? Key::W : Key::S;
        if (frame % 240 == 0)
            land.Press(across);
        if (frame % 240 == 150)
            land.Release(across);
        samples.push_back(land.TimeFrame());
    }
    land.Release(Key::D);
    land.Release(Key::W);
    land.Release(Key::S);
}

void Travel(PlayedLand& land, const std::string& level, Samples& samples)
{
    land.Enter(level);
    do
        samples.push_back(land.TimeFrame());
    while (land.Get<LevelLoadingService>().IsInScreenTransition());
}
} // namespace

Samples MeasureRide(int countries)
{
    PlayedLand land("PrairiesLevel", Lines);
    Samples samples, onTheWay;
    for (const std::string& level : land.GetLevels())
    {
        if (countries-- <= 0)
            break;
        Travel(land, level, onTheWay);
        Ride(land, FramesInLand, samples);
    }
    return samples;
}

Samples MeasureEnter(int count)
{
    PlayedLand land("PrairiesLevel", Lines);
    Samples samples, before;
    const auto levels = land.GetLevels();
    Travel(land, levels[0], before); // he has seen the doors, and the land that he leaves
    for (int i = 0; i < count; ++i)
        Travel(land, levels[static_cast<std::size_t>(i + 1) % levels.size()], samples);
    return samples;
}

// For each popup the frames from the tap until it stands.
Samples MeasureOpen(int)
{
    PlayedLand land("PrairiesLevel", Lines);
    auto& popups = land.Get<PopupService>();
    land.Get<Scenes>().LoadNow(SceneNames::SamplePopups);
    std::vector<Ref<OpenPopupButton>> buttons;
    land.Get<World>().ForEach<OpenPopupButton>([&](OpenPopupButton& button) { buttons.emplace_back(&button); });
    for (int frame = 0; frame < 60; ++frame)
        land.Frame();
    Samples samples;
    for (const auto& button : buttons)
    {
        button->GetObject().Get<Button>().tapped.Notify();
        for (int frame = 0; frame < 60; ++frame)
            samples.push_back(land.TimeFrame());
        popups.CloseTopmost();
        for (int frame = 0; frame < 120 && popups.IsPopupActive(); ++frame)
            land.Frame();
    }
    return samples;
}

// The samples are megabytes: what the atlas pages take of the graphics card's memory in each level.
Samples MeasureMemory(int count)
{
    PlayedLand land("PrairiesLevel", Lines);
    Samples samples, times;
    const auto levels = land.GetLevels();
    for (int i = 0; i < count; ++i)
    {
        Travel(land, levels[static_cast<std::size_t>(i) % levels.size()], times);
        Ride(land, 300, times);
        samples.push_back(land.Get<Renderer>().CountPages() * 4.0);
    }
    return samples;
}

Samples MeasureFirst(int)
{
    std::vector<std::string> others;
    char program[] = "bench";
    char* arguments[] = {program};
    ProgramOptions options = ProgramOptions::Read(1, arguments, others);
    options.engine.data = std::filesystem::temp_directory_path() / "dustmere-bench-first";
    options.engine.isSilent = true;
    options.engine.display.waitsForScreen = false;
    Engine engine(options.engine);
    StartGame(engine, options.game);
    engine.RunFrame();
    engine.Draw();
    const auto now = std::chrono::duration<double, std::milli>(std::chrono::system_clock::now().time_since_epoch());
    Samples samples{now.count() - std::atof(std::getenv("T0_MS"))};
    engine.Tell(ApplicationNotice::Quit);
    return samples;
}
