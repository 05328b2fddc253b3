// Every text that the player reads, by its key and in the language of their choice.
//
//     title = texts.Get("SHOP_POPUP_TITLE");                  // the key itself if it has no text
//     label = texts.Format("TRADE_FOR", {amount, itemName});  // puts them in place of {0} and {1}
//     texts.changed.AddListener<&ShopPopup::ShowTexts>(this); // another language, or another value in a text
//
// What Get gives points into the texts and holds until they change.
#pragma once

#include "engine/base/HashSlots.hpp"
#include "engine/base/Signal.hpp"
#include "game/core/localization/Language.hpp"

#include "engine/base/EnumNames.hpp"

#include <filesystem>
#include <initializer_list>
#include <map>

class DataFolder;
class IDevice;
class Preferences;
class SettingsAssets;

// What whoever checks the screens can see in place of the texts: their keys, what translators work from, nothing, or
// the longest there is in any language.
DEFINE_ENUM(LocalizationDebugMode, IDENTIFIERS, SOURCES, EMPTY, LONGEST);

class Localization : public Owner
{
public:
    // The folder with languages.json and texts.txt.
    explicit Localization(std::filesystem::path folder) : _folder(std::move(folder)) {}
    void Construct();
    // Speaks the language chosen last, else that of the device, else English.
    void Initialize();

    Signal<> changed;

    std::string_view Get(std::string_view key) const;
    std::string Format(std::string_view key, std::initializer_list<std::string_view> arguments) const;
    bool Has(std::string_view key) const { return PlaceOf(key) != HashSlots::None; }

    const std::vector<Language>& GetLanguages() const { return _languages; }
    const Language& GetLanguage() const { return _language; }
    // Finds it by its name, or by a part of it if none is called so, and remembers it. False, and all stays as it is,
    // if there is no such language or it has no texts.
    bool SetLanguage(std::string_view name);

    // Texts may hold %name%: it stands for this value, or for the bare name before there is one.
    void SetVariable(const std::string& name, const std::string& value);

    void StartDebugMode(LocalizationDebugMode mode);
    void StopDebugMode();

private:
    using Texts = std::vector<std::string>; // in the order of the keys

    std::string ReadOwn(const std::string& file) const;
    // What stands in the file of that name among the downloaded ones.
    std::vector<std::string> ReadDownload(const std::string& name) const;
    std::vector<Language> ReadLanguages() const;
    Texts ReadTexts(const Language& language) const;
    const Language* FindLanguage(std::string_view name) const;
    std::size_t PlaceOf(std::string_view key) const;
    void Show(Texts texts);
    std::string FillVariables(std::string_view text) const;

    std::filesystem::path _folder;
    std::filesystem::path _downloads; // empty unless they belong to this version
    Needed<SettingsAssets> _settings;
    Needed<DataFolder> _data;
    Needed<Preferences> _preferences;
    Needed<IDevice> _device;

    std::vector<Language> _languages;
    Language _language;
    Texts _keys;
    HashSlots _places;
    Texts _texts;
    Texts _shown; // the same with their variables filled in
    std::map<std::string, std::string, std::less<>> _variables;
};
