// What designers set, each in a file of content/settings that says its class. Whoever asks for a file gets the same
// instance.
//
//     struct LootSettings : SettingsAsset                      // { "type": "LootSettings", "chance": 0.2,
//     {                                                        //   "rare": "rare-loot" }
//         static constexpr SettingsFile File = "loot";
//
//         float chance = 0;
//         SettingsRef<LootSettings> rare;                      // another file, read with this one
//         static void Describe(Fields<LootSettings>& fields);
//     };
//
//     classes.Add<LootSettings, SettingsAsset>("LootSettings");
//     const LootSettings& loot = settings.Get<LootSettings>();
//
// What is missing or broken is logged and stands at its defaults.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"

#include <filesystem>

using SettingsFile = const char*; // without its ending; the content's checker sees to it that there is one

class SettingsAsset
{
public:
    virtual ~SettingsAsset() = default;

    // Called once its fields are read. An asset that it refers to may not be read yet, if that refers back to this one.
    virtual void AfterLoad() {}
    // What is wrong with the values, for the content's checker.
    virtual std::vector<std::string> Validate() const { return {}; }

    const std::string& GetPath() const { return _path; }

    static void Describe(Fields<SettingsAsset>&) {}

private:
    friend class SettingsAssets;
    std::string _path;
};

class SettingsAssets
{
public:
    // Classes and whatever else the fields ask for are in the context.
    SettingsAssets(std::filesystem::path folder, const FieldContext& context);

    // The same one each time; it lives as long as this does.
    template <class T>
    const T& Get()
    {
        return Get<T>(T::File);
    }
    // For a class of which there are several.
    template <class T>
    const T& Get(const std::string& path)
    {
        if (const auto* found = dynamic_cast<const T*>(Find(path)))
            return *found;
        return static_cast<const T&>(StandIn(path, typeid(T), [] { return std::unique_ptr<SettingsAsset>(new T()); }));
    }

    // Of whatever class; null if it is missing or broken, which is told once.
    const SettingsAsset* Find(const std::string& path);

    // Reads all files that say a class, and gives their faults. For the content's checker, on a new instance.
    Problems Check();

private:
    void Load(const std::string& path, std::unique_ptr<SettingsAsset>& asset, Problems& problems);
    const SettingsAsset& StandIn(const std::string& path, const std::type_info& type,
                                 std::unique_ptr<SettingsAsset> (*make)());

    std::filesystem::path _folder;
    FieldContext _context;
    std::unordered_map<std::string, std::unique_ptr<SettingsAsset>> _assets; // null for what cannot be read
    std::map<std::pair<std::string, std::type_index>, std::unique_ptr<SettingsAsset>> _standIns;
    Problems* _checked = nullptr; // takes the faults while everything is checked
};

// A settings asset named in another one, in a template or in a scene, by its path.
template <class T>
class SettingsRef
{
public:
    SettingsRef() = default;
    SettingsRef(const T* asset) : _asset(asset) {}

    const T* Get() const { return _asset; }
    const T* operator->() const { return _asset; }
    const T& operator*() const { return *_asset; }
    explicit operator bool() const { return _asset != nullptr; }
    bool operator==(const SettingsRef&) const = default;

private:
    const T* _asset = nullptr;
};

// The asset that a text in a file names; a fault, and null, if there is none.
const SettingsAsset* ReadSettingsPath(const JsonValue& json, JsonReader& reader);

template <class T>
struct CustomValue<SettingsRef<T>>
{
    static void Read(SettingsRef<T>& value, const JsonValue& json, JsonReader& reader)
    {
        const SettingsAsset* const asset = ReadSettingsPath(json, reader);
        value = dynamic_cast<const T*>(asset);
        if (asset && !value)
            reader.Fail(json, "these settings are of another class than belongs here");
    }
    static void Write(const SettingsRef<T>& value, JsonWriter& writer)
    {
        value ? writer.Text(value->GetPath()) : writer.Null();
    }
};
