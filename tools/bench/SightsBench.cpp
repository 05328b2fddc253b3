// What a player sees for the first time: the ride through each land, a new level, a popup, the game itself.
#include "engine/render/Renderer.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/scene/World.hpp"
#include "game/app/GameScopes.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupPayload.hpp"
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

constexpr std::pair<PopupId, std::string_view> WhatPopupsAreTold[] = {
    {PopupId::VendorStore, R"({ "vendorId": "GeneralStore" })"},
    {PopupId::ItemInfo, R"({ "itemId": "Shotgun1" })"},
};

void Travel(PlayedLand& land, const std::string& level, Samples& samples)
{
    land.Enter(level);
    do
        samples.push_back(land.TimeFrame());
    while (land.IsTravelling());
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
        NameNext(samples, level);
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
    {
        const std::string& level = levels[static_cast<std::size_t>(i + 1) % levels.size()];
        NameNext(samples, level);
        Travel(land, level, samples);
    }
    return samples;
}

// For each popup the frames from the tap until it stands.
Samples MeasureOpen(int)
{
    PlayedLand land("PrairiesLevel", Lines);
    auto& world = land.Get<World>();
    const auto& popups = land.Get<PopupService>();
    // What they are told is read with templates of our own: the game has not read its yet.
    Templates templates(land.GetContent() / "templates", world, world.GetTypes(), land.Get<Templates>().GetContext());
    // Some lead to others, or home.
    const auto close = [&] {
        for (int frame = 0; frame < 60 || popups.IsPopupActive() || land.IsTravelling(); ++frame)
        {
            std::vector<Ref<BasePopup>> open;
            world.ForEach<BasePopup>([&](BasePopup& popup) { open.emplace_back(&popup); });
            for (const auto& popup : open)
                popup->Hide();
            land.Frame();
        }
    };
    close();
    Samples samples;
    for (const auto& [id, name] : MembersOf<PopupId>())
    {
        if (!templates.Has(GetPopupTemplate(id)))
            continue;
        const auto told = std::ranges::find(WhatPopupsAreTold, id, &std::pair<PopupId, std::string_view>::first);
        Problems problems;
        const std::any payload = ReadPopupPayload(
            templates, id, told == std::end(WhatPopupsAreTold) ? std::string_view() : told->second, problems);
        problems.Log();
        land.Get<EventManager>().Ask(RequestPopupEvent(id, payload));
        NameNext(samples, std::string(name));
        bool wasOpen = false; // some go at once, having nothing to show
        for (int frame = 0; frame < 60; ++frame)
        {
            samples.push_back(land.TimeFrame());
            wasOpen |= popups.IsPopupActive(id);
        }
        if (!wasOpen)
            throw std::runtime_error("The popup " + std::string(name) + " did not open.");
        close();
    }
    return samples;
}

// The samples are megabytes: what the atlas pages take of the graphics card's memory in each level, and took on the way
// there, as they never become fewer.
Samples MeasureMemory(int count)
{
    constexpr double PageMegabytes = AtlasPages::PageWidth * AtlasPages::PageHeight * 4.0 / (1 << 20);
    PlayedLand land("PrairiesLevel", Lines);
    Samples samples, times;
    const auto levels = land.GetLevels();
    for (int i = 0; i < count; ++i)
    {
        Travel(land, levels[static_cast<std::size_t>(i) % levels.size()], times);
        Ride(land, 300, times);
        samples.push_back(land.Get<Renderer>().CountPages() * PageMegabytes);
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
    options.engine.display.isHidden = true;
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
