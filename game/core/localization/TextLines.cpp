#include "game/core/localization/TextLines.hpp"

#include "engine/base/Text.hpp"

std::vector<TextLine> ReadTextLines(std::string_view file)
{
    const std::vector<std::string_view> all = Text::Split(file, '\n');
    std::vector<TextLine> lines;
    lines.reserve(all.size());
    std::string_view key;
    int number = 0;
    for (const std::string_view whole : all)
    {
        ++number;
        const std::string_view line = Text::Trim(whole);
        if (line.empty() || line.starts_with("//"))
            continue;
        const bool isKey = line.data() == whole.data();
        if (isKey)
            key = line;
        const std::size_t colon = isKey ? 0 : std::min(line.find(':'), line.size());
        lines.push_back({number, key, line.substr(0, colon),
                         isKey ? "" : Text::Trim(line.substr(std::min(colon + 1, line.size())))});
    }
    return lines;
}
