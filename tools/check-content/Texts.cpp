// The texts of all languages: complete, in the order of the keys, and no longer than their places.
#include "tools/check-content/Topics.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/platform/Files.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/text/TextLayout.hpp"
#include "game/core/localization/Language.hpp"
#include "game/core/localization/QuotedValues.hpp"

#include <cmath>

namespace
{
// What the screens leave to a text, in pixels at the smallest window. The first that fits the key counts.
struct Room
{
    std::string_view start, end; // of the key
    std::string_view font;
    float size, width;
    int lines;
};
constexpr std::string_view T = Fonts::Titles, S = Fonts::Texts;
constexpr Room rooms[] = {
    {"DIALOG_SKIP", "", S, 20, 140, 1},
    {"CONSENT_ABOUT", "", S, 20, 434, 5},
    {"DIALOG_", "", S, 22, 680, 2},
    {"NPC_SHERIFF", "", S, 18, 300, 3},
    {"TASK_", "", S, 18, 200, 2},
    {"DAILY_TASK", "", S, 18, 330, 1},
    {"DAILY_", "", S, 18, 200, 2},
    {"JOURNEY_", "", S, 18, 240, 1},
    {"TUTORIAL_", "", S, 20, 360, 1},
    {"FTUE_", "", S, 22, 800, 1},
    {"NOTIFICATION_", "_TITLE", S, 18, 300, 1},
    {"NOTIFICATION_", "", S, 18, 420, 2},
    {"ENTITY_", "_DESCRIPTION", S, 18, 300, 2},
    {"ITEM_", "_DESCRIPTION", S, 18, 290, 2},
    {"ITEM_INFO_", "", T, 36, 200, 1},
    {"ITEM_FOR_", "", S, 18, 300, 2},
    {"ITEM_GATHERED_", "", S, 18, 300, 2},
    {"ITEM_CRAFTED_", "", S, 18, 300, 2},
    {"ENTITY_DESCRIPTION_", "", S, 18, 300, 2},
    {"ENTITY_", "", S, 18, 230, 1},
    {"ITEM_", "", S, 18, 230, 1},
    {"BLUEPRINT_", "", S, 18, 230, 1},
    {"REWARD_", "", S, 18, 230, 1},
    {"SKILL_", "_NAME", S, 20, 230, 1},
    {"SKILL_", "_DESCRIPTION", S, 18, 262, 2},
    {"STAT_", "", S, 18, 180, 1},
    {"FEATURE_TITLE_", "", T, 36, 300, 1},
    {"BUILDING_NAME_", "", T, 36, 300, 1},
    {"TOAST_", "", S, 20, 460, 1},
    {"FAST_TRAVEL_", "", S, 18, 200, 1},
    {"LOCATION_", "", S, 18, 200, 1},
    {"SETTINGS_", "", S, 18, 230, 1},
    {"STR_CANT_", "", S, 20, 360, 1},
    {"STR_INSUFFICIENT_", "", S, 20, 360, 1},
    {"STR_DELIVER_", "", S, 20, 360, 1},
    {"STR_DROP_", "", S, 20, 360, 1},
    {"STR_TAP_", "", S, 20, 360, 1},
    {"STR_GEAR_", "", S, 20, 360, 1},
    {"STR_TIMER_", "", S, 20, 360, 1},
    {"STR_FREE_IN", "", S, 20, 360, 1},
    {"STR_LOADING", "", S, 20, 360, 1},
    {"STR_BEST_VALUE", "", S, 18, 170, 1},
    {"STR_MOST_POPULAR", "", S, 18, 170, 1},
    {"STR_TOP_OFFER", "", S, 18, 170, 1},
    {"STR_", "", T, 36, 205, 1},
    {"OFFER_SUPER_", "", S, 18, 380, 2},
    {"", "_POPUP_TITLE", T, 36, 300, 1},
    {"", "_BUTTON", T, 36, 210, 1},
};

class TextsCheck
{
public:
    explicit TextsCheck(Content& content) : _content(content), _folder(content.GetFolder() / "texts/Localization") {}

    void Run()
    {
        _keys = Read("IDENTIFIERS");
        Problems problems("texts/Localization/IDENTIFIERS.txt");
        if (_keys.empty())
            problems.Fail("there are no keys");
        for (std::set<std::string> seen; const std::string& key : _keys)
            if (!seen.insert(key).second)
                problems.Fail("the key " + key + " is there twice");
        _content.Take(std::move(problems));

        for (const std::string& value : Read("Languages"))
        {
            Problems faults("texts/Localization/Languages.txt");
            if (Language language; FromJson(value, language, faults))
                Check(language);
            _content.Take(std::move(faults));
        }
    }

private:
    std::vector<std::string> Read(const std::string& name) const
    {
        return ReadQuotedValues(Files::Read(_folder / (name + ".txt")).content);
    }

    void Check(const Language& language)
    {
        Problems problems("texts/Localization/" + language.name + ".txt");
        const std::string file = Files::Read(_folder / (language.name + ".txt")).content;
        const std::vector<std::string> texts = ReadQuotedValues(file);
        const bool isComplete = texts.size() == _keys.size();
        if (!isComplete)
            problems.Fail(Log::Format("has {} texts for {} keys", texts.size(), _keys.size()));

        // Its lines are KEY = "text", for the sake of people: they would notice a text that slipped.
        int line = 0;
        std::size_t place = 0;
        for (const std::string_view row : Text::Split(file, '\n'))
        {
            ++line;
            if (place >= std::min(texts.size(), _keys.size()) || row.find('"') == row.npos)
                continue;
            const std::string& key = _keys[place];
            if (Text::Trim(row.substr(0, row.find('='))) != key)
            {
                problems.Add(true, line, key, "another key stands before its text");
                if (!isComplete) // nor has any of those that follow its own
                    break;
            }
            for (const std::string& fault : FaultsOf(key, texts[place], place))
                problems.Add(true, line, key, fault);
            ++place;
        }
        if (_first.empty())
            _first = texts;
        _content.Take(std::move(problems));
    }

    std::vector<std::string> FaultsOf(const std::string& key, const std::string& text, std::size_t place)
    {
        std::vector<std::string> faults;
        if (Text::Trim(text).empty())
            faults.push_back("is empty");
        if (std::ranges::count(text, '%') > 1)
            faults.push_back("two per cent signs enclose the name of a variable");
        if (place < _first.size() && PlaceholdersOf(text) != PlaceholdersOf(_first[place]))
            faults.push_back("has other placeholders than the first language");
        const auto room = std::ranges::find_if(rooms, [&](const Room& candidate) {
            return key.starts_with(candidate.start) && key.ends_with(candidate.end);
        });
        if (std::string fault = Measure(text, room == std::end(rooms) ? Room{"", "", S, 18, 480, 2} : *room);
            !fault.empty())
            faults.push_back(std::move(fault));
        return faults;
    }
    static std::multiset<char> PlaceholdersOf(const std::string& text)
    {
        std::multiset<char> numbers;
        for (std::size_t at = text.find('{'); at != text.npos && at + 1 < text.size(); at = text.find('{', at + 1))
            numbers.insert(text[at + 1]);
        return numbers;
    }

    std::string Measure(const std::string& text, const Room& room)
    {
        Font& font = _fonts.Get(room.font);
        const std::string shown = Text::Replace(text, "{0}", "12");
        for (const std::string_view word : Text::Split(shown, ' '))
            if (std::ranges::count(font.Shape(word).glyphs, 0u, &Font::PlacedGlyph::glyph))
                return Log::Format("{} cannot write \"{}\"", room.font, word);
        TextLayout layout;
        layout.SetText(shown, font);
        const TextFormat format{.size = room.size, .wraps = room.lines > 1};
        const Vector2 size =
            layout.Measure(format, room.lines > 1 ? room.width : std::numeric_limits<float>::infinity());
        const int lines = int(std::lround(size.y / (font.GetLineHeight() * room.size)));
        if (size.x < room.width + 1 && lines <= room.lines)
            return {};
        return Log::Format("takes {} pixels in {} lines, has {} in {}", std::lround(size.x), lines, room.width,
                           room.lines);
    }

    Content& _content;
    std::filesystem::path _folder;
    std::vector<std::string> _keys;
    std::vector<std::string> _first; // texts of the first language
    Fonts _fonts;
};
} // namespace

void CheckTexts(Content& content)
{
    TextsCheck(content).Run();
}
