// Object templates by name, from the files below content/templates (NAME.json, whatever folder it is in). Each is read
// when it is first needed.
//
//     {
//         "from": "popup",                                         // begins as that template
//         "components": { "ShopPopup": { "list": "Body/List" } },  // only the fields that differ
//         "children": [ { "name": "Hint", "from": "hint-text", "at": [0, -40] } ],
//         "override": { "Frame/Title": { "Text": { "key": "SHOP" } } }
//     }
//
// An object has: name, tag, layer (a name), active, actor, at, rotation, scale, components, children, override. Two
// components of one class on an object are told apart by a word: "CircleCollider reach". In "override" components may
// stand beside those members. A broken template is reported with file and line, and what could be read of it is used.
#pragma once

#include "engine/base/Problems.hpp"
#include "engine/platform/FilesAhead.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/TemplateName.hpp"

#include <filesystem>

class Templates
{
public:
    // `context` holds the classes of polymorphic values and what custom fields ask for.
    Templates(std::filesystem::path folder, World& world, const ComponentTypes& types, const FieldContext& context);
    ~Templates();

    // For what only one program has, such as its samples.
    void AddFolder(const std::filesystem::path& folder);

    bool Has(std::string_view name) const;
    const FieldContext& GetContext() const { return *_context; }
    // An empty object, with a word in the log, if there is none of that name.
    const Prototype& Get(const std::string& name);

    // Gets the files of all into memory, on another thread.
    void ReadFilesAhead();
    // Reads one of those that Create of this one will need, itself and what its fields name. False once all are read.
    bool ReadAhead(const std::string& name);

    // A copy with what its components need from `scope`, or from the scene it joins.
    GameObject& Create(const TemplateName& name, GameObject* parent = nullptr, std::optional<Vector2> position = {},
                       const Scope* scope = nullptr);
    // The same, as that component of the copy's root. A copy without it is not left behind.
    template <class T>
    T& Create(const TemplateName& name, GameObject* parent = nullptr, std::optional<Vector2> position = {},
              const Scope* scope = nullptr)
    {
        GameObject& copy = Create(name, parent, position, scope);
        if (T* const found = copy.Find<T>())
            return *found;
        copy.Destroy();
        return copy.Get<T>(); // which throws, and says what is missing
    }

    // Reads a file of the same form that is no template of its own, such as a scene.
    std::unique_ptr<Prototype> Read(const std::filesystem::path& file, Problems& problems);

    std::vector<std::string> GetNames() const;
    // Reads every template and tells all that is wrong with them.
    Problems Check();

private:
    friend class TemplateReader;
    struct File;

    const File* Open(const std::filesystem::path& path, Problems& problems);

    World* _world;
    const ComponentTypes* _types;
    const FieldContext* _context;
    std::map<std::string, std::filesystem::path, std::less<>> _paths;
    FilesAhead _texts;
    std::unordered_map<std::string, std::unique_ptr<File>> _files;
    std::unordered_map<std::string, std::unique_ptr<Prototype>> _prototypes;
};
