#include "game/app/ProgramOptions.hpp"

#include "engine/base/Text.hpp"
#include "engine/input/SystemEvents.hpp"
#include "engine/platform/DataFolder.hpp"

namespace
{
constexpr const char* Version = "0.27.0"; // 2700 in saved records, which know older ones too

// Beside the program, or in a folder above it: a build lies below the repository.
std::filesystem::path FindContent(const std::filesystem::path& programs)
{
    for (std::filesystem::path folder = programs; folder != folder.parent_path(); folder = folder.parent_path())
        if (std::filesystem::exists(folder / "content" / "settings" / "layers.json"))
            return folder / "content";
    return "content";
}
} // namespace

ProgramOptions ProgramOptions::Read(int count, char** arguments, std::vector<std::string>& others)
{
    ProgramOptions options;
    std::error_code error;
    options.game.programs = std::filesystem::canonical("/proc/self/exe", error).parent_path();
    options.game.content = FindContent(options.game.programs);
    options.engine.product = {"Dustmere", Version};
    options.engine.data = DataFolder::DefaultPath(options.engine.product.name);
    options.engine.display.width = options.engine.display.height = 0; // as it was left, or by the screen

    for (int i = 1; i < count; ++i)
    {
        const std::string word = arguments[i];
        const std::size_t equals = word.starts_with("--") ? word.find('=') : std::string::npos;
        const std::string name = word.substr(0, equals);
        bool isValueTaken = equals == std::string::npos;
        const auto value = [&]() -> std::string {
            if (!std::exchange(isValueTaken, true))
                return word.substr(equals + 1);
            if (++i >= count)
                throw std::invalid_argument(name + " needs a value. See --help.");
            return arguments[i];
        };
        const auto wrong = [&](const std::string& given) {
            return std::invalid_argument("\"" + given + "\" is no value for " + name + ". See --help.");
        };
        if (name == "--help" || name == "-h")
            options.wantsHelp = true;
        else if (name == "--version")
            options.wantsVersion = true;
        else if (name == "--data")
            options.engine.data = value();
        else if (name == "--content")
            options.game.content = value();
        else if (name == "--server")
            options.game.server = value();
        else if (name == "--scene")
            options.game.scene = value();
        else if (name == "--phone")
            options.game.phone.push_back(value());
        else if (name == "--seed")
        {
            const std::string seed = value();
            const auto number = Text::ToInteger(seed);
            if (!number || *number < 0)
                throw wrong(seed);
            options.engine.seed = static_cast<std::uint64_t>(*number);
        }
        else if (name == "--size")
        {
            const std::string size = value();
            const std::size_t middle = std::min(size.find('x'), size.size());
            const auto width = Text::ToInteger(size.substr(0, middle)),
                       height = Text::ToInteger(size.substr(std::min(middle + 1, size.size())));
            if (!width || !height || *width < 1 || *height < 1 || *width > 16384 || *height > 16384)
                throw wrong(size);
            options.engine.display.width = static_cast<int>(*width);
            options.engine.display.height = static_cast<int>(*height);
        }
        else if (name == "--safe-area")
        {
            const std::string taken = value();
            const std::vector<std::string_view> sides = Text::Split(taken, ',');
            const auto isEdge = [](std::string_view side) {
                const auto pixels = Text::ToInteger(side);
                return pixels && *pixels >= 0 && *pixels <= 4096;
            };
            if (sides.size() != 4 || !std::ranges::all_of(sides, isEdge))
                throw wrong(taken);
            PretendCutOuts(taken);
        }
        else if (name == "--utc")
        {
            const std::string utc = value();
            options.utc = DateTime::Parse(utc);
            if (!options.utc)
                throw wrong(utc);
        }
        else if (name.starts_with("-"))
            throw std::invalid_argument("There is no option \"" + name + "\". See --help.");
        else
            others.push_back(word);
        if (!isValueTaken)
            throw std::invalid_argument(name + " takes no value. See --help.");
    }
    options.engine.content = options.game.content;
    return options;
}
