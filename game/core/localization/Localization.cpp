#include "game/core/localization/Localization.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Device.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/core/localization/LocalizationSettings.hpp"
#include "game/core/localization/QuotedValues.hpp"
#include "game/core/localization/TextLines.hpp"

namespace
{
const std::string ChosenLanguage = "Localization/Language";
const std::string DownloadedId = "LocalizationModule_SavedId";

bool Contains(std::string_view text, std::string_view part)
{
    return std::ranges::search(text, part, {}, Text::ToLower, Text::ToLower).begin() != text.end() || part.empty();
}
} // namespace

void Language::Describe(Fields<Language>& fields)
{
    fields.Add<&Language::id>("id");
    fields.Add<&Language::name>("name");
    fields.Add<&Language::osxLocale>("osxLocale");
}

void Localization::Construct()
{
    const auto& own = _settings->Get<LocalizationSettings>();
    if (_preferences->GetText(DownloadedId) == own.remoteLocalizationKey)
        _downloads = *_data / "Localization";
}

void Localization::Initialize()
{
    _languages = ReadLanguages();
    _keys = ReadDownload("IDENTIFIERS");
    if (_keys.empty())
        ReadTextLines(ReadOwn("texts.txt"), [&](const TextLine& line) {
            if (line.IsKey())
                _keys.emplace_back(line.key);
        });
    if (!_keys.empty())
        _places.Add(_keys.size() - 1, [&](std::size_t i) { return std::hash<std::string_view>()(_keys[i]); });

    if (!SetLanguage(_preferences->GetText(ChosenLanguage, _device->GetSystemLanguage())) && !SetLanguage("English"))
        Log::Error("There are no texts in {}: every text shows its key.", _folder.string());
}

std::string_view Localization::Get(std::string_view key) const
{
    const std::size_t place = PlaceOf(key);
    return place < _shown.size() ? std::string_view(_shown[place]) : key;
}

std::string Localization::Format(std::string_view key, std::initializer_list<std::string_view> arguments) const
{
    std::string text;
    std::string_view rest = Get(key);
    for (std::size_t open = rest.find('{'); open != std::string_view::npos; open = rest.find('{'))
    {
        const std::size_t close = std::min(rest.find('}', open), rest.size() - 1);
        const auto number = Text::ToInteger(rest.substr(open + 1, close - open - 1));
        const bool isArgument = number && *number >= 0 && *number < static_cast<long long>(arguments.size());
        text += rest.substr(0, open);
        text += isArgument ? arguments.begin()[*number] : rest.substr(open, close + 1 - open);
        rest.remove_prefix(close + 1);
    }
    return text += rest;
}

bool Localization::SetLanguage(std::string_view name)
{
    const Language* const language = FindLanguage(name);
    if (!language)
        return false;
    if (language->name != _language.name)
    {
        Texts texts = ReadTexts(*language);
        if (texts.empty())
            return false;
        _language = *language;
        Show(std::move(texts));
    }
    _preferences->SetText(ChosenLanguage, _language.name);
    return true;
}

void Localization::SetVariable(const std::string& name, const std::string& value)
{
    const auto [variable, isNew] = _variables.try_emplace(name, name);
    if (std::exchange(variable->second, value) != value)
        Show(std::move(_texts));
}

void Localization::StartDebugMode(LocalizationDebugMode mode)
{
    Texts texts = mode == LocalizationDebugMode::IDENTIFIERS ? _keys : Texts(_keys.size());
    if (mode == LocalizationDebugMode::SOURCES && !_languages.empty())
        texts = ReadTexts(_languages.front());
    if (mode == LocalizationDebugMode::LONGEST)
        for (const Language& language : _languages)
        {
            const Texts other = ReadTexts(language);
            for (std::size_t i = 0; i < other.size(); ++i)
                texts[i] = std::max(texts[i], other[i], [](auto& a, auto& b) { return a.size() < b.size(); });
        }
    _language = {"none", std::string(NameOf(mode)), "none"};
    Show(std::move(texts));
}

void Localization::StopDebugMode()
{
    SetLanguage(_preferences->GetText(ChosenLanguage));
}

std::string Localization::ReadOwn(const std::string& file) const
{
    FileRead read = Files::Read(_folder / file);
    if (!read.IsFound())
        Log::Warning("The texts \"{}\" cannot be read: {}.", file,
                     read.IsAbsent() ? "the file is missing" : read.reason);
    return std::move(read.content);
}

std::vector<std::string> Localization::ReadDownload(const std::string& name) const
{
    if (_downloads.empty())
        return {};
    return ReadQuotedValues(Files::Read(_downloads / (name + ".txt")).content);
}

std::vector<Language> Localization::ReadLanguages() const
{
    std::vector<Language> languages;
    Problems problems("languages");
    for (const std::string& value : ReadDownload("Languages"))
        if (Language language; FromJson(value, language, problems))
            languages.push_back(std::move(language));
    if (languages.empty())
        FromJson(ReadOwn("languages.json"), languages, problems);
    problems.Log();
    return languages;
}

// One for each key, which stands for itself where it has none; nothing if the language has no texts at all.
Localization::Texts Localization::ReadTexts(const Language& language) const
{
    // Downloaded texts are told apart by their places, so where one is lost, nobody knows which.
    Texts texts = ReadDownload(language.name);
    if (!texts.empty() && texts.size() == _keys.size())
        return texts;
    if (!texts.empty())
        Log::Warning("The downloaded {} has {} texts for {} keys, so the game's own stay.", language.name, texts.size(),
                     _keys.size());

    texts = _keys;
    bool isSpoken = false;
    ReadTextLines(ReadOwn("texts.txt"), [&](const TextLine& line) {
        if (line.language != language.id)
            return;
        if (const std::size_t place = PlaceOf(line.key); place < texts.size())
        {
            texts[place] = line.text;
            isSpoken = true;
        }
    });
    return isSpoken ? texts : Texts();
}

// Systems write "ChineseSimplified" where a list says "Chinese (Simplified)" or "Chinese Simplified".
const Language* Localization::FindLanguage(std::string_view name) const
{
    const auto find = [&](auto matches) -> const Language* {
        const auto found = std::ranges::find_if(_languages, [&](const Language& language) {
            return matches(language.name) || matches(Text::Replace(language.name, " ", ""));
        });
        return found == _languages.end() ? nullptr : &*found;
    };
    const Language* const exact = find([&](std::string_view own) { return Text::EqualsIgnoringCase(own, name); });
    return exact ? exact : find([&](std::string_view own) { return Contains(own, name); });
}

std::size_t Localization::PlaceOf(std::string_view key) const
{
    return _places.Find(std::hash<std::string_view>()(key), [&](std::size_t place) { return _keys[place] == key; });
}

void Localization::Show(Texts texts)
{
    _texts = std::move(texts);
    _shown.clear();
    for (const std::string& text : _texts)
        _shown.push_back(FillVariables(text));
    changed.Notify();
}

// A per cent sign after a backslash, or without a second one, is no more than itself.
std::string Localization::FillVariables(std::string_view text) const
{
    const auto next = [&](std::size_t from) {
        std::size_t sign = text.find('%', from);
        while (sign != std::string_view::npos && sign > 0 && text[sign - 1] == '\\')
            sign = text.find('%', sign + 1);
        return sign;
    };
    std::string filled;
    std::size_t done = 0;
    for (std::size_t open = next(0); open != std::string_view::npos; open = next(done))
    {
        const std::size_t close = next(open + 1);
        if (close == std::string_view::npos)
            break;
        const std::string_view name = text.substr(open + 1, close - open - 1);
        const auto variable = _variables.find(name);
        filled += text.substr(done, open - done);
        filled += variable == _variables.end() ? name : variable->second;
        done = close + 1;
    }
    return filled += text.substr(done);
}
