#include "tools/check-content/Content.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/platform/Files.hpp"
#include "game/core/localization/TextLines.hpp"

Content::Content(std::filesystem::path folder)
    : _folder(std::move(folder)), _sprites(_pages, (_folder / "art").string())
{
    ReadTextLines(Files::Read(_folder / "texts/texts.txt").content,
                  [&](const TextLine& line) { _texts.keys.emplace(line.key); });
    std::error_code error;
    for (const auto& file : std::filesystem::recursive_directory_iterator(_folder, error))
        if (file.is_regular_file())
        {
            const std::string name = file.path().stem();
            _files[file.path().lexically_relative(_folder).begin()->string()].insert(name);
            _files[""].insert(name);
        }
    ReadTables();
    ReadAnimations();
    ReadSources();
}

bool Content::HasFile(std::string_view folder, const std::string& name, bool isBeginning) const
{
    const auto files = _files.find(folder);
    if (files == _files.end())
        return false;
    const auto found = files->second.lower_bound(name);
    return found != files->second.end() && (isBeginning ? found->starts_with(name) : *found == name);
}

// Each file for itself, so that faults carry its name and lines.
void Content::ReadTables()
{
    ConfigTables tables;
    const FieldContext context;
    for (const TableType& type : GetTableTypes())
    {
        const std::string name = "config/" + std::string(type.key) + ".json";
        Problems problems(name);
        const FileRead file = Files::Read(_folder / name);
        if (!file.IsFound())
            problems.Fail("this table is missing");
        else if (auto document = JsonDocument::Parse(file.content, problems))
        {
            JsonReader reader(*document, problems, context);
            type.read(tables, document->GetRoot(), reader);
            _tables.emplace(type.key, std::move(document));
        }
        _problems.Take(std::move(problems));
    }
    _config = std::make_unique<const Config>(std::move(tables));
}

// Their faults are told where they are checked.
void Content::ReadAnimations()
{
    const FieldContext context;
    AnimationSets animations(_folder / "animations", context);
    animations.Check();
    _animations = animations.CollectNames();
}

void Content::ReadSources()
{
    const std::filesystem::path project = _folder.lexically_normal() / "..";
    for (const char* const floor : {"engine", "game"})
        for (std::error_code missing;
             const auto& file : std::filesystem::recursive_directory_iterator(project / floor, missing))
            if (const auto ending = file.path().extension(); ending == ".cpp" || ending == ".hpp")
                _sources.emplace(file.path().lexically_relative(project).string(), Files::Read(file.path()).content);
}

void Content::Fail(std::string_view table, const std::string& row, std::string_view field, std::string text)
{
    Problems problems("config/" + std::string(table) + ".json");
    JsonDocument::Place place;
    if (const auto document = _tables.find(table); document != _tables.end())
    {
        const JsonValue whole = document->second->GetRoot().Find(row);
        const JsonValue part = whole.Find(field);
        place = document->second->Locate(part ? part : whole);
        if (!part && !field.empty()) // it was left out
            place.path += "." + std::string(field);
    }
    if (place.path.empty())
        place.path = row;
    problems.Add(true, place.line, std::move(place.path), std::move(text));
    Take(std::move(problems));
}
