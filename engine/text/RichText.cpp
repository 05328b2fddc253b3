#include "engine/text/RichText.hpp"

#include <charconv>
#include <utility>

namespace
{
constexpr std::string_view PictureCharacter = "\uFFFC";

std::optional<std::uint32_t> ReadHex(std::string_view digits)
{
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size())
        return std::nullopt;
    return value;
}

// "name" index=0, or name without quotes. A picture is a sprite of its own, so the index says nothing.
std::string_view ReadPicture(std::string_view value)
{
    if (value.starts_with('"'))
        return value.substr(1, value.find('"', 1) - 1);
    return value.substr(0, value.find(' '));
}

class Parser
{
public:
    explicit Parser(std::string_view marked) : _left(marked) {}

    RichText Run()
    {
        for (std::size_t mark; (mark = _left.find('<')) != std::string_view::npos;)
        {
            Write(_left.substr(0, mark));
            _left.remove_prefix(mark);
            const std::size_t end = _left.find('>');
            if (end != std::string_view::npos && Apply(_left.substr(1, end - 1)))
                _left.remove_prefix(end + 1);
            else
            {
                Write(_left.substr(0, 1));
                _left.remove_prefix(1);
            }
        }
        Write(_left);
        return std::move(_rich);
    }

private:
    void Write(std::string_view text)
    {
        if (text.empty())
            return;
        const RichText::Ink& last = _rich.runs.empty() ? _plain : _rich.runs.back().ink;
        if (last != _ink || !_ink.picture.empty()) // each picture is a run of its own
            _rich.runs.push_back({_rich.text.size(), _ink});
        _rich.text += text;
    }

    // False if it is no mark we know.
    bool Apply(std::string_view mark)
    {
        if (mark == "/color")
        {
            if (_colours.empty())
                return false;
            _ink.colour = _colours.back();
            _colours.pop_back();
            return true;
        }
        const std::size_t equals = mark.find('=');
        if (equals == std::string_view::npos)
            return false;
        const std::string_view name = mark.substr(0, equals), value = mark.substr(equals + 1);
        if (name == "color")
        {
            const auto colour = ParseColour(value);
            if (colour)
                _colours.push_back(std::exchange(_ink.colour, colour));
            return colour.has_value();
        }
        if (name == "alpha" && value.size() == 3 && value.starts_with('#'))
        {
            const auto opacity = ReadHex(value.substr(1));
            if (opacity)
                _ink.opacity = static_cast<float>(*opacity) / 255;
            return opacity.has_value();
        }
        if (name == "sprite")
        {
            _ink.picture = ReadPicture(value);
            const bool isNamed = !_ink.picture.empty();
            if (isNamed)
                Write(PictureCharacter);
            _ink.picture.clear();
            return isNamed;
        }
        return false;
    }

    const RichText::Ink _plain;
    std::string_view _left;
    RichText _rich;
    RichText::Ink _ink;
    std::vector<std::optional<Colour>> _colours; // the ones to go back to
};
} // namespace

RichText RichText::Parse(std::string_view marked)
{
    return Parser(marked).Run();
}
