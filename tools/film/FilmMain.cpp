// Films the game: plays a scenario, and shoots what a player would see from its line "film" to the next one.
//
// Usage: film [OPTIONS] OUT.ogv SCENARIO [MUSIC.ogg]
#include "engine/audio/SoundClip.hpp"
#include "tools/drive/Dustmere.hpp"
#include "tools/film/Film.hpp"

#include <cstdio>
#include <fstream>
#include <stdexcept>

namespace
{
constexpr float FadeOut = 1; // seconds, of the music

std::vector<Wave> ReadMusic(const std::filesystem::path& path, float seconds)
{
    const SoundClip clip = ReadSound(path);
    if (clip.rate != Rate)
        throw std::runtime_error("the music is not made by the same band");
    std::vector<Wave> channels(static_cast<std::size_t>(clip.channels), Wave(std::min(seconds, clip.GetSeconds())));
    for (std::size_t channel = 0; channel < channels.size(); ++channel)
    {
        std::vector<float>& samples = channels[channel].samples;
        for (std::size_t i = 0; i < samples.size(); ++i)
            samples[i] = static_cast<float>(clip.samples[i * channels.size() + channel]) / 32768;
        channels[channel].Shape({{0, 1}, {seconds - FadeOut, 1}, {seconds, 0}});
    }
    return channels;
}

void Shoot(const ProgramOptions& options, const std::string& out, const std::string& scenario, const std::string& music)
{
    constexpr int Width = 640, Height = 360;
    Film film(Width, Height);
    bool isFilming = false;
    double passed = 0;
    Program game = MakeDustmere(options);
    game.engine.display.width = Width;
    game.engine.display.height = Height;
    game.eachFrame = [&](Engine& engine, double seconds) {
        if (isFilming && (passed += seconds) > film.GetSeconds())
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
    film.Write(out, music.empty() ? std::vector<Wave>() : ReadMusic(music, film.GetSeconds()));
}
} // namespace

int main(int count, char** arguments)
try
{
    std::vector<std::string> words;
    const ProgramOptions options = ProgramOptions::Read(count, arguments, words);
    if (options.wantsHelp || words.size() < 2 || words.size() > 3)
    {
        std::printf("film [OPTIONS] OUT.ogv SCENARIO [MUSIC.ogg]\n%s", ProgramOptions::Text);
        return options.wantsHelp ? 0 : 2;
    }
    Shoot(options, words[0], words[1], words.size() > 2 ? words[2] : "");
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
