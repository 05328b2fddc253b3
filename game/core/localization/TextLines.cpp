#include "game/core/localization/TextLines.hpp"

#include "engine/base/Text.hpp"

void ReadTextLines(std::string_view file, FunctionRef<void(const TextLine&)> take)
{
    std::string_view key;
    for (int number = 1; !file.empty(); ++number)
    {
        const std::string_view whole = file.substr(0, file.find('\n'));
        file.remove_prefix(std::min(whole.size() + 1, file.size()));
        const std::string_view line = Text::Trim(whole);
        if (line.empty() || line.starts_with("//"))
            continue;
        if (line.data() == whole.data())
        {
            key = line;
            take({number, key, {}, {}});
            continue;
        }
        const std::size_t colon = std::min(line.find(':'), line.size());
        take({number, key, line.substr(0, colon), Text::Trim(line.substr(std::min(colon + 1, line.size())))});
    }
}
