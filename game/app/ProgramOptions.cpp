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

// The words of a command line, one after another. The value of an option stands behind it or behind its "=".
class CommandLine
{
public:
    CommandLine(int count, char** words) : _count(count), _words(words) {}

    bool Next()
    {
        if (_value)
            throw std::invalid_argument(_name + " takes no value. See --help.");
        if (++_at >= _count)
            return false;
        const std::string word = _words[_at];
        const std::size_t equals = word.starts_with("--") ? word.find('=') : std::string::npos;
        _name = word.substr(0, equals);
        if (equals != std::string::npos)
            _value = word.substr(equals + 1);
        return true;
    }
    const std::string& GetName() const { return _name; }

    std::string TakeValue()
    {
        if (!_value && ++_at >= _count)
            throw std::invalid_argument(_name + " needs a value. See --help.");
        const std::string value = _value ? *_value : _words[_at];
        _value.reset();
        return value;
    }
    // `read` gives nothing for what is no such value.
    template <class Read>
    auto TakeValue(Read read)
    {
        const std::string value = TakeValue();
        const auto known = read(value);
        if (!known)
            throw std::invalid_argument("\"" + value + "\" is no value for " + _name + ". See --help.");
        return *known;
    }

private:
    const int _count;
    char** const _words;
    int _at = 0;
    std::string _name;
    std::optional<std::string> _value; // behind the "=", until it is taken
};

std::optional<int> ToPixels(std::string_view text, int least, int most)
{
    const auto number = Text::ToInteger(text);
    return number && *number >= least && *number <= most ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

std::optional<std::uint64_t> ToSeed(const std::string& text)
{
    const auto number = Text::ToInteger(text);
    return number && *number >= 0 ? std::optional(static_cast<std::uint64_t>(*number)) : std::nullopt;
}

// "1600x720"
std::optional<std::pair<int, int>> ToSize(const std::string& text)
{
    const std::vector<std::string_view> sides = Text::Split(text, 'x');
    const auto width = ToPixels(sides.front(), 1, 16384), height = ToPixels(sides.back(), 1, 16384);
    return sides.size() == 2 && width && height ? std::optional(std::pair(*width, *height)) : std::nullopt;
}

// "88,0,88,0"
std::optional<std::string> ToCutOuts(const std::string& text)
{
    const std::vector<std::string_view> sides = Text::Split(text, ',');
    const bool isRight = sides.size() == 4 && std::ranges::all_of(sides, [](std::string_view side) {
                             return ToPixels(side, 0, 4096).has_value();
                         });
    return isRight ? std::optional(text) : std::nullopt;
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
    Display::Settings& display = options.engine.display;
    display.width = display.height = 0; // as it was left, or by the screen

    for (CommandLine line(count, arguments); line.Next();)
        if (const std::string& name = line.GetName(); name == "--help" || name == "-h")
            options.wantsHelp = true;
        else if (name == "--version")
            options.wantsVersion = true;
        else if (name == "--data")
            options.engine.data = line.TakeValue();
        else if (name == "--content")
            options.game.content = line.TakeValue();
        else if (name == "--server")
            options.game.server = line.TakeValue();
        else if (name == "--scene")
            options.game.scene = line.TakeValue();
        else if (name == "--phone")
            options.game.phone.push_back(line.TakeValue());
        else if (name == "--seed")
            options.engine.seed = line.TakeValue(ToSeed);
        else if (name == "--size")
            std::tie(display.width, display.height) = line.TakeValue(ToSize);
        else if (name == "--safe-area")
            PretendCutOuts(line.TakeValue(ToCutOuts));
        else if (name == "--utc")
            options.utc = line.TakeValue(DateTime::Parse);
        else if (name.starts_with("-"))
            throw std::invalid_argument("There is no option \"" + name + "\". See --help.");
        else
            others.push_back(name);
    options.engine.content = options.game.content;
    return options;
}
