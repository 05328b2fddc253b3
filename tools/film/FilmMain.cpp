// Films the game: plays a scenario, and takes what a player would see and hear from its line "film" to the next one.
//
// Usage: film [OPTIONS] OUT.ogv SCENARIO
#include "engine/audio/SoundDevice.hpp"
#include "tools/drive/Dustmere.hpp"
#include "tools/film/Film.hpp"

#include <cstdio>
#include <fstream>
#include <stdexcept>

namespace
{
void Shoot(const ProgramOptions& options, const std::string& out, const std::string& scenario)
{
    constexpr int Width = 640, Height = 360;
    Film film(Width, Height);
    std::array<Wave, 2> sound;
    bool isFilming = false;
    Program game = MakeDustmere(options);
    game.engine.display.width = Width;
    game.engine.display.height = Height;
    game.engine.soundDevice = SoundDevice::OpenInMemory(Rate);
    game.eachFrame = [&](Engine& engine, double seconds) {
        const std::vector<float> heard = game.engine.soundDevice->Record(static_cast<float>(seconds));
        if (!isFilming)
            return;
        for (std::size_t i = 0; i < heard.size(); ++i)
            sound[i % 2].samples.push_back(heard[i]);
        if (sound[0].GetSeconds() > film.GetSeconds())
            film.Add(engine.TakePicture());
    };

    Driver driver(game);
    std::ifstream lines(scenario);
    for (std::string line; std::getline(lines, line);)
        if (line == "film")
            isFilming = !isFilming;
        else if (!line.empty() && !line.starts_with("//"))
            if (const std::string answer = driver.Do(line); !answer.starts_with(R"({"ok":true)"))
                throw std::runtime_error(line + ": " + answer);
    driver.Do("quit");
    film.Write(out, sound);
}
} // namespace

int main(int count, char** arguments)
try
{
    std::vector<std::string> words;
    const ProgramOptions options = ProgramOptions::Read(count, arguments, words);
    if (options.wantsHelp || words.size() != 2)
    {
        std::printf("film [OPTIONS] OUT.ogv SCENARIO\n%s", ProgramOptions::Text);
        return options.wantsHelp ? 0 : 2;
    }
    Shoot(options, words[0], words[1]);
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
