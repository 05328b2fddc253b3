// The texts: each there in all languages, and no longer than its place.
#include "tools/check-content/Topics.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/platform/Files.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/text/TextLayout.hpp"
#include "game/core/localization/Language.hpp"
#include "game/core/localization/TextLines.hpp"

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
    explicit TextsCheck(Content& content) : _content(content) {}

    void Run()
    {
        Problems faults("texts/languages.json");
        FromJson(Files::Read(_content.GetFolder() / "texts/languages.json").content, _languages, faults);
        _content.Take(std::move(faults));

        const std::string file = Files::Read(_content.GetFolder() / "texts/texts.txt").content;
        std::vector<TextLine> lines;
        ReadTextLines(file, [&](const TextLine& line) { lines.push_back(line); });
        if (lines.empty())
            _problems.Fail("there are no texts");
        for (auto key = lines.begin(); key != lines.end();)
        {
            const auto next = std::ranges::find_if(key + 1, lines.end(), &TextLine::IsKey);
            Check({key, next});
            key = next;
        }
        _content.Take(std::move(_problems));
    }

private:
    void Fail(const TextLine& line, std::string fault)
    {
        const std::string of = line.IsKey() ? "" : "." + std::string(line.language);
        _problems.Add(true, line.number, std::string(line.key) + of, std::move(fault));
    }

    // A key and its texts.
    void Check(std::span<const TextLine> entry)
    {
        const TextLine& key = entry.front();
        if (!key.IsKey())
            return Fail(key, "this text stands below no key");
        if (key.key.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_") != key.key.npos)
            Fail(key, "is neither a key, in capitals, nor a text, which is indented");
        if (!_seen.insert(key.key).second)
            Fail(key, "this key is there twice");

        const std::span<const TextLine> texts = entry.subspan(1);
        for (const Language& language : _languages)
            if (const auto count = std::ranges::count(texts, language.id, &TextLine::language); count != 1)
                Fail(key, (count ? "has several texts in " : "has no text in ") + language.name);
        for (const TextLine& text : texts)
        {
            if (!std::ranges::count(_languages, text.language, &Language::id))
                Fail(text, Log::Format("\"{}\" is none of the languages", text.language));
            for (std::string& fault : FaultsOf(text, texts.front().text))
                Fail(text, std::move(fault));
        }
    }

    std::vector<std::string> FaultsOf(const TextLine& line, std::string_view first)
    {
        const std::string_view key = line.key, text = line.text;
        std::vector<std::string> faults;
        if (text.empty())
            faults.push_back("is empty");
        if (std::ranges::count(text, '%') > 1)
            faults.push_back("two per cent signs enclose the name of a variable");
        if (PlaceholdersOf(text) != PlaceholdersOf(first))
            faults.push_back("has other placeholders than the first language");
        const auto room = std::ranges::find_if(rooms, [&](const Room& candidate) {
            return key.starts_with(candidate.start) && key.ends_with(candidate.end);
        });
        if (std::string fault = Measure(text, room == std::end(rooms) ? Room{"", "", S, 18, 480, 2} : *room);
            !fault.empty())
            faults.push_back(std::move(fault));
        return faults;
    }
    static std::multiset<char> PlaceholdersOf(std::string_view text)
    {
        std::multiset<char> numbers;
        for (std::size_t at = text.find('{'); at != text.npos && at + 1 < text.size(); at = text.find('{', at + 1))
            numbers.insert(text[at + 1]);
        return numbers;
    }

    std::string Measure(std::string_view text, const Room& room)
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
    Problems _problems{"texts/texts.txt"};
    std::vector<Language> _languages;
    std::set<std::string_view> _seen;
    Fonts _fonts;
};
} // namespace

void CheckTexts(Content& content)
{
    TextsCheck(content).Run();
}
