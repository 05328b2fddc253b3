// Makes the game's sounds and music, and says what came of it.
//
// Usage: sounds CONTENT [NAME …]          writes CONTENT/sounds and CONTENT/music, or only those named
//        sounds --picture OUT.png NAME …  shows them instead
//
// Each line gives the length, the loudest moment (also as a phone plays it) and the whole in LUFS, the highest peak in
// decibels, the pitch with half of the energy below it, and, for what loops, how far it jumps at its seam, as a part of
// its peak.
#include "tools/sounds/Measures.hpp"
#include "tools/sounds/Music.hpp"
#include "tools/sounds/OggFile.hpp"
#include "tools/sounds/Recipes.hpp"
#include "tools/sounds/Sources.hpp"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>
#include <string>

namespace
{
float MeasureOnPhone(const Wave& wave)
{
    const Wave heard = OnPhone(wave);
    return MeasureLoudness({&heard, 1}).loudest;
}

// As loud as its recipe says, on a phone. What sticks out is rounded off, which costs a little loudness: hence several
// rounds.
Wave Make(const Recipe& recipe, int take = 1)
{
    BeginChance(take); // so that a sound is the same, whichever others are made
    Wave wave = recipe.make();
    if (!recipe.loops)
        wave.Trim();
    for (int round = 0; round < 4; ++round)
        wave.Times(std::pow(10.0f, (recipe.loudness - MeasureOnPhone(wave)) / 20)).Limit();
    return wave;
}

void Report(std::string_view name, std::span<const Wave> channels, bool loops)
{
    const Loudness loudness = MeasureLoudness(channels);
    const Wave& first = channels[0];
    float peak = 0;
    for (const Wave& channel : channels)
        peak = std::max(peak, channel.GetPeak());
    std::printf("%-14.*s %6.2f s  loudest %5.1f  on a phone %5.1f  whole %5.1f  peak %5.1f dB  middle %5.0f Hz",
                static_cast<int>(name.size()), name.data(), first.GetSeconds(), loudness.loudest, MeasureOnPhone(first),
                loudness.whole, 20 * std::log10(peak), MeasureBrightness(first));
    if (loops)
        std::printf("  seam %.3f", std::abs(first.samples.front() - first.samples.back()) / peak);
    std::printf("\n");
}

using Names = std::span<char* const>;

bool IsAskedFor(Names names, std::string_view name)
{
    return names.empty() || std::find(names.begin(), names.end(), name) != names.end();
}

std::vector<Recipe> GetRecipes(Names names)
{
    std::vector<Recipe> recipes;
    for (const auto& topic : {ScreenSounds(), WorkSounds(), FightSounds(), CreatureSounds(), LandSounds()})
        std::copy_if(topic.begin(), topic.end(), std::back_inserter(recipes),
                     [&](const Recipe& recipe) { return IsAskedFor(names, recipe.name); });
    return recipes;
}

// Before anything is written.
void CheckNames(Names names)
{
    const auto recipes = GetRecipes(names);
    const auto pieces = GetMusic();
    for (const std::string_view name : names)
        if (std::ranges::find(recipes, name, &Recipe::name) == recipes.end() &&
            std::ranges::find(pieces, name, &Composition::name) == pieces.end())
            throw std::runtime_error("tools/sounds has no recipe \"" + std::string(name) + "\"");
}

void WriteAll(const std::filesystem::path& content, Names names)
{
    CheckNames(names);
    const auto write = [&](const char* folder, std::string_view name, std::span<const Wave> channels, bool loops) {
        std::filesystem::create_directories(content / folder);
        WriteOgg(content / folder / (std::string(name) + ".ogg"), EncodeSound(channels));
        Report(name, channels, loops);
    };
    for (const Recipe& recipe : GetRecipes(names))
    {
        for (int take = 1; take <= recipe.takes; ++take)
        {
            const Wave wave = Make(recipe, take);
            write("sounds", std::string(recipe.name) + (take > 1 ? "~" + std::to_string(take) : ""), {&wave, 1},
                  recipe.loops);
        }
    }
    for (const Composition& piece : GetMusic())
        if (IsAskedFor(names, piece.name))
        {
            BeginChance();
            write("music", piece.name, piece.play(), true);
        }
}

void Draw(const std::string& path, const std::vector<Recipe>& recipes)
{
    constexpr int Width = 300, Height = 240, Columns = 6;
    const int rows = (static_cast<int>(recipes.size()) + Columns - 1) / Columns;
    Bitmap sheet(Width * Columns, Height * rows, {0, 0, 0, 255});
    for (int i = 0; i < static_cast<int>(recipes.size()); ++i)
    {
        const Bitmap drawn = DrawWave(Make(recipes[static_cast<std::size_t>(i)]), Width - 4, Height - 4);
        for (int y = 0; y < drawn.height; ++y)
            for (int x = 0; x < drawn.width; ++x)
                sheet.At(i % Columns * Width + x, i / Columns * Height + y) = drawn.At(x, y);
    }
    if (!SavePng(sheet, path))
        throw std::runtime_error(path + " cannot be written");
}
} // namespace

int main(int count, char** arguments)
try
{
    const Names words(arguments + 1, arguments + count);
    if (words.size() > 2 && std::string_view(words[0]) == "--picture")
        Draw(words[1], GetRecipes(words.subspan(2)));
    else if (!words.empty() && words[0][0] != '-')
        WriteAll(words[0], words.subspan(1));
    else
    {
        std::fprintf(stderr, "Usage: sounds CONTENT [NAME …]\n       sounds --picture OUT.png NAME …\n");
        return 2;
    }
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
