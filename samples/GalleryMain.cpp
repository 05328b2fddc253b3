// The engine's gallery. `gallery --page workshop` begins there; `gallery --drive` takes commands as `drive` does.
#include "engine/assets/SettingsAssets.hpp"
#include "engine/behaviour/Behaviours.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/scene/Templates.hpp"
#include "game/app/GameTypes.hpp"
#include "game/app/ProgramOptions.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/debug/DebugTypes.hpp"
#include "samples/BelongingsPage.hpp"
#include "samples/Gallery.hpp"
#include "samples/SampleTypes.hpp"
#include "samples/ShopPage.hpp"
#include "samples/WeaponsPage.hpp"
#include "tools/drive/Scenario.hpp"

#include <cstdio>

namespace
{
struct GalleryOptions
{
    std::string page = "buttons";
    bool isDriven = false;
    std::vector<std::string> scenarios;

    // Takes its own words out of the command line.
    GalleryOptions(int& count, char** arguments)
    {
        int kept = 0;
        for (int i = 0; i < count; ++i)
            if (const std::string_view word = arguments[i]; word == "--drive")
                isDriven = true;
            else if (word == "--page" && i + 1 < count)
                page = arguments[++i];
            else
                arguments[kept++] = arguments[i];
        count = kept;
    }
};

void Start(Engine& engine, const std::filesystem::path& content, const std::string& page)
{
    const std::filesystem::path samples = content.parent_path() / "samples";
    AddGameTypes(engine.GetTypes(), engine.GetClasses());
    AddDebugTypes(engine.GetTypes(), engine.GetClasses());
    AddSampleTypes(engine.GetTypes(), engine.GetClasses());
    Scope& scope = engine.GetScope();
    scope.Make<Localization>(content / "texts");
    scope.Make<Behaviours>(samples / "behaviours", engine.GetFieldContext());
    AddSamplePlayer(scope, content);
    AddSampleStore(scope);
    AddSampleHero(scope);
    engine.Start();

    auto& templates = scope.Get<Templates>();
    templates.AddFolder(samples / "templates");
    if (const Problems problems = templates.Check(); problems.HasErrors()) // nobody else reads all of them
        throw std::runtime_error(problems.ToText());
    scope.Get<World>().AddScene("Gallery", scope);
    if (!templates.Create<Gallery>("gallery").ShowPage(page))
        throw std::invalid_argument("The gallery has no page \"" + page + "\".");
}

int Show(const Program& program)
{
    Engine engine(program.engine);
    program.start(engine);
    while (engine.RunFrame())
        engine.Draw();
    return 0;
}
} // namespace

int main(int count, char** arguments)
{
    try
    {
        GalleryOptions wanted(count, arguments);
        ProgramOptions options = ProgramOptions::Read(count, arguments, wanted.scenarios);
        if (options.wantsHelp)
        {
            std::printf(
                "gallery [--page NAME] [OPTIONS]             shows the engine's facilities\n"
                "gallery --drive [OPTIONS] [SCENARIO...]     the same without a window, as drive does;\n"
                "                                            a scenario begins on the page it is named after\n%s",
                ProgramOptions::Text);
            return 0;
        }
        if (!wanted.isDriven && !wanted.scenarios.empty())
            throw std::invalid_argument("The gallery does not know \"" + wanted.scenarios[0] + "\". See --help.");
        options.engine.display.title = "Gallery";
        const auto begin = [&](const std::string& page) {
            return Program{options.engine, options.utc, [&options, page](Engine& engine) {
                               Start(engine, options.engine.content, page);
                           }};
        };
        if (!wanted.isDriven)
            return Show(begin(wanted.page));
        if (wanted.scenarios.empty())
            return Play(begin(wanted.page), {});
        int failed = 0;
        for (const std::string& file : wanted.scenarios)
            failed |= Play(begin(std::filesystem::path(file).stem()), {&file, 1});
        return failed;
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
