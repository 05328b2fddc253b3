#include "engine/assets/SettingsAssets.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Scope.hpp"
#include "engine/platform/Files.hpp"

SettingsAssets::SettingsAssets(std::filesystem::path folder, const FieldContext& context)
    : _folder(std::move(folder)), _context(context)
{
    _context.Set(*this);
}

const SettingsAsset* SettingsAssets::Find(const std::string& path)
{
    const auto [asset, isNew] = _assets.try_emplace(path);
    if (isNew)
    {
        Problems problems((_folder / (path + ".json")).string());
        Load(path, asset->second, problems);
        _checked ? _checked->Take(std::move(problems)) : problems.Log();
    }
    return _assets[path].get();
}

// The asset is in its place before its fields are read, so that assets may refer to each other in a circle.
void SettingsAssets::Load(const std::string& path, std::unique_ptr<SettingsAsset>& asset, Problems& problems)
{
    const FileRead file = Files::Read(problems.GetFile());
    if (!file.IsFound())
        return problems.Fail("cannot be read");
    const auto document = JsonDocument::Parse(file.content, problems);
    if (!document || (_checked && !document->GetRoot().Find("type"))) // others read it, and check it
        return;
    JsonReader(*document, problems, _context).Read(asset, document->GetRoot());
    if (!asset)
        return;
    asset->_path = path;
    asset->AfterLoad();
    if (_checked)
        for (std::string& fault : asset->Validate())
            problems.Fail(std::move(fault));
}

const SettingsAsset& SettingsAssets::StandIn(const std::string& path, const std::type_info& type,
                                             std::unique_ptr<SettingsAsset> (*make)())
{
    auto& standIn = _standIns[{path, type}];
    if (!standIn)
    {
        if (Find(path))
            Log::Warning("The settings \"{}\" are no {}. Its defaults are used.", path, ClassName(type));
        standIn = make();
        standIn->_path = path;
    }
    return *standIn;
}

Problems SettingsAssets::Check()
{
    Problems all;
    _checked = &all;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder))
        if (entry.path().extension() == ".json")
            Find(entry.path().lexically_relative(_folder).replace_extension().generic_string());
    _checked = nullptr;
    return all;
}

const SettingsAsset* ReadSettingsPath(const JsonValue& json, JsonReader& reader)
{
    std::string path;
    if (!reader.Read(path, json))
        return nullptr;
    auto* const assets = reader.GetContext().Find<SettingsAssets>();
    const SettingsAsset* const asset = assets ? assets->Find(path) : nullptr;
    if (!asset)
        reader.Fail(json, Log::Format("there are no settings \"{}\"", path));
    return asset;
}
