#include "engine/scene/Templates.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/scene/Layers.hpp"

#include <set>

struct Templates::File
{
    std::string name; // for messages
    std::unique_ptr<JsonDocument> document;
    std::set<std::string> said; // what is wrong with it, and stands in the log
};

// Turns a template, with all that it comes from and contains, into one flat list of objects.
class TemplateReader : TemplateReferences
{
public:
    TemplateReader(Templates& templates, Prototype& prototype, Problems& problems)
        : _templates(templates), _prototype(prototype), _problems(problems), _context(*templates._context)
    {
        _context.Set<TemplateReferences>(*this);
        _context.Set<const Templates>(templates);
    }

    void Read(const Templates::File& file, std::string name)
    {
        AddNode(-1, std::move(name));
        ReadFile(file, 0);
        ResolveReferences();
        CheckLeftOut();
        LeaveOffIncomplete();
        for (std::uint32_t reference = 1; reference <= _references.size(); ++reference)
            _prototype._references.push_back(LeadsSomewhere(reference) ? _references[reference - 1].target : -1);
    }

private:
    struct Reference
    {
        int node;
        std::string path;
        const Templates::File* file;
        JsonValue json;
        bool (*isFitting)(Component&);
        int target = -1; // the node at the path
    };
    // A place where something is said of a component.
    struct Writing
    {
        const Templates::File* file;
        JsonValue json;
        GivenFields given;
    };
    struct PartSource
    {
        std::vector<Writing> writings; // the first one brought it in
        bool isKept = false;           // though it lacks something
    };
    // A file being read, with the tools for it.
    struct Source
    {
        const Templates::File& file;
        Problems& problems;
        JsonReader& reader;
    };

    int AddNode(int parent, std::string name)
    {
        _prototype._nodes.emplace_back();
        _prototype._nodes.back().name = std::move(name);
        _prototype._nodes.back().parent = parent;
        _children.emplace_back();
        _partSources.emplace_back();
        const int added = static_cast<int>(_prototype._nodes.size()) - 1;
        if (parent >= 0)
            _children[static_cast<std::size_t>(parent)].push_back(added);
        return added;
    }
    Prototype::Node& At(int node) { return _prototype._nodes[static_cast<std::size_t>(node)]; }

    void ReadFile(const Templates::File& file, int node)
    {
        Problems problems(file.name);
        JsonReader reader(*file.document, problems, _context);
        Source source{file, problems, reader};
        ReadObject(source, file.document->GetRoot(), node, false);
        _problems.Take(std::move(problems));
    }

    // `isOverride`: components may stand beside the object's own members.
    void ReadObject(Source& source, const JsonValue& json, int node, bool isOverride)
    {
        if (!json.Is(JsonKind::Object))
            return source.reader.Fail(json, "must be an object");
        if (const JsonValue from = json.Find("from"))
            ReadFrom(source, from, node);
        for (const auto& [key, value] : json.GetMembers())
            if (key != "from" && !ReadMember(source, key, value, node))
            {
                if (isOverride)
                    ReadPart(source, key, value, node);
                else
                    source.reader.Fail(value, "an object has no such member; components go into \"components\"");
            }
        Breathe(2);
    }

    void ReadFrom(Source& source, const JsonValue& json, int node)
    {
        const std::string name(json.GetText());
        if (std::find(_reading.begin(), _reading.end(), name) != _reading.end())
            return source.reader.Fail(json, "the template \"" + name + "\" contains itself");
        const auto path = _templates._paths.find(name);
        if (path == _templates._paths.end())
            return source.reader.Fail(json, "there is no template \"" + name + "\"");
        _reading.push_back(name);
        if (const Templates::File* const file = _templates.Open(path->second, _problems))
            ReadFile(*file, node);
        _reading.pop_back();
    }

    bool ReadMember(Source& source, std::string_view key, const JsonValue& json, int node)
    {
        Prototype::Node& object = At(node);
        if (key == "name")
            source.reader.Read(object.name, json);
        else if (key == "tag")
            source.reader.Read(object.tag, json);
        else if (key == "layer")
            ReadLayer(source, json, object);
        else if (key == "active")
            source.reader.Read(object.isActive, json);
        else if (key == "actor")
            source.reader.Read(object.isActor, json);
        else if (key == "at")
            source.reader.Read(object.position, json);
        else if (key == "rotation")
            source.reader.Read(object.rotation, json);
        else if (key == "scale")
            json.Is(JsonKind::Number) ? void(object.scale = Vector2(static_cast<float>(json.GetNumber())))
                                      : void(source.reader.Read(object.scale, json));
        else if (key == "components")
        {
            for (const auto& [name, fields] : json.GetMembers())
                ReadPart(source, name, fields, node);
        }
        else if (key == "children")
        {
            for (const JsonValue& child : json.GetItems())
            {
                const std::string_view from = child.Find("from").GetText("Object");
                ReadObject(source, child, AddNode(node, std::string(from)), false);
            }
        }
        else if (key == "override")
        {
            for (const auto& [path, changes] : json.GetMembers())
            {
                const int target = FindNode(node, path);
                if (target < 0)
                    source.reader.Fail(changes, "there is no object at this path");
                else
                    ReadObject(source, changes, target, true);
            }
        }
        else
            return false;
        return true;
    }

    void ReadLayer(Source& source, const JsonValue& json, Prototype::Node& object)
    {
        const auto* const layers = _context.Find<const Layers>();
        const std::optional<int> layer = layers ? layers->Find(json.GetText()) : std::nullopt;
        if (layer)
            object.layer = *layer;
        else
            source.reader.Fail(json, "there is no layer of that name");
    }

    void ReadPart(Source& source, std::string_view key, const JsonValue& json, int node)
    {
        auto& parts = At(node).parts;
        auto part =
            std::find_if(parts.begin(), parts.end(), [&](const Prototype::Part& each) { return each.key == key; });
        if (part == parts.end())
        {
            const ComponentClass* const componentClass = _templates._types->Find(key.substr(0, key.find(' ')));
            if (!componentClass)
                return source.reader.Fail(
                    json, "there is no component class of that name: does the list of its folder have it?");
            parts.push_back(
                {std::string(key), componentClass, componentClass->Note([&] { return componentClass->MakeValues(); })});
            part = parts.end() - 1;
            _partSources[static_cast<std::size_t>(node)].emplace_back();
        }
        _node = node;
        _source = &source;
        PartSource& written =
            _partSources[static_cast<std::size_t>(node)][static_cast<std::size_t>(part - parts.begin())];
        Writing& writing = written.writings.emplace_back(Writing{&source.file, json, {}});
        source.reader.ReadLayer(part->componentClass->fields(), part->componentClass->whole(*part->values), json,
                                writing.given);
    }

    // --- references

    std::uint32_t Add(std::string_view path, const JsonValue& json, bool (*isFitting)(Component&)) override
    {
        if (path.empty())
            return 0;
        _references.push_back({_node, std::string(path), &_source->file, json, isFitting});
        return static_cast<std::uint32_t>(_references.size());
    }

    int FindNode(int node, std::string_view path)
    {
        if (path.starts_with('/'))
        {
            node = 0;
            path.remove_prefix(1);
        }
        while (node >= 0 && !path.empty())
        {
            const std::string_view name = path.substr(0, path.find('/'));
            path.remove_prefix(std::min(path.size(), name.size() + 1));
            if (name == "..")
                node = At(node).parent;
            else if (name != ".")
            {
                const auto& children = _children[static_cast<std::size_t>(node)];
                const auto child =
                    std::find_if(children.begin(), children.end(), [&](int each) { return At(each).name == name; });
                node = child == children.end() ? -1 : *child;
            }
        }
        return node;
    }

    void ResolveReferences()
    {
        for (Reference& reference : _references)
        {
            Breathe(1);
            reference.target = FindNode(reference.node, reference.path);
            if (reference.target < 0)
                Fail(*reference.file, reference.json, {}, "there is no object at \"" + reference.path + "\"");
            else if (!IsFitting(reference))
                Fail(*reference.file, reference.json, {},
                     "the object at \"" + reference.path + "\" has no component of the kind that belongs here");
        }
    }

    bool IsFitting(const Reference& reference) const
    {
        const auto& parts = _prototype._nodes[static_cast<std::size_t>(reference.target)].parts;
        return !reference.isFitting || std::any_of(parts.begin(), parts.end(), [&](const Prototype::Part& part) {
            return reference.isFitting(*part.values);
        });
    }

    void Name(const std::string& other) override { _prototype._named.push_back(other); }

    bool LeadsSomewhere(std::uint32_t number) const override
    {
        return number > 0 && _references[number - 1].target >= 0 && IsFitting(_references[number - 1]);
    }

    void CheckLeftOut()
    {
        for (std::size_t node = 0; node < _prototype._nodes.size(); ++node)
            for (std::size_t i = 0; i < _partSources[node].size(); ++i)
            {
                const Prototype::Part& part = _prototype._nodes[node].parts[i];
                const auto& writings = _partSources[node][i].writings;
                GivenFields given;
                for (const Writing& writing : writings)
                    given |= writing.given;
                Problems problems(writings.front().file->name);
                JsonReader(*writings.front().file->document, problems, _context)
                    .CheckLeftOut(part.componentClass->fields(), part.componentClass->whole(*part.values),
                                  writings.front().json, given);
                _problems.Take(std::move(problems));
                Breathe(1);
            }
    }

    // A component that lacks something ends no game: it is left off, and so is whoever refers to it. Only what another
    // component is handed stays, and fails at its steps: an actor without one of his would not come at all.
    void LeaveOffIncomplete()
    {
        for (bool isFirst = true; TakeOff(FindIncomplete(isFirst)); isFirst = false)
            ;
    }

    using PartPlace = std::pair<std::size_t, std::size_t>; // its node, and its number there
    std::vector<PartPlace> FindIncomplete(bool isSaid)
    {
        std::vector<PartPlace> found;
        for (std::size_t node = 0; node < _prototype._nodes.size(); ++node)
        {
            Breathe(2);
            for (std::size_t part = 0; part < _partSources[node].size(); ++part)
                if (!_partSources[node][part].isKept && !IsComplete(node, part, isSaid))
                    found.emplace_back(node, part);
        }
        return found;
    }

    // False if there was nothing to take off.
    bool TakeOff(const std::vector<PartPlace>& incomplete)
    {
        for (const auto& [node, part] : incomplete)
            _partSources[node][part].isKept = IsAskedFor(node, part);
        for (auto place = incomplete.rbegin(); place != incomplete.rend(); ++place)
            if (const auto& [node, part] = *place; !_partSources[node][part].isKept)
            {
                auto& parts = _prototype._nodes[node].parts;
                parts.erase(parts.begin() + static_cast<std::ptrdiff_t>(part));
                _partSources[node].erase(_partSources[node].begin() + static_cast<std::ptrdiff_t>(part));
            }
        return !incomplete.empty();
    }

    // Only an actor's components are handed each other.
    bool IsAskedFor(std::size_t node, std::size_t number) const
    {
        int actor = static_cast<int>(node);
        while (actor >= 0 && !_prototype._nodes[static_cast<std::size_t>(actor)].isActor)
            actor = _prototype._nodes[static_cast<std::size_t>(actor)].parent;
        Component& component = *_prototype._nodes[node].parts[number].values;
        return actor >= 0 && std::ranges::any_of(_prototype._nodes, [&](const Prototype::Node& node) {
                   return std::ranges::any_of(node.parts, [&](const Prototype::Part& part) {
                       return part.values.get() != &component &&
                              part.componentClass->GetNeeds().Include([&](const Kind& kind) {
                                  const auto as = _templates._types->FindAsKind(kind);
                                  return as && as(component);
                              });
                   });
               });
    }

    bool IsComplete(std::size_t node, std::size_t number, bool isSaid)
    {
        const Prototype::Part& part = _prototype._nodes[node].parts[number];
        const FieldList& fields = part.componentClass->fields();
        bool isComplete = true;
        VisitUnset(fields, part.componentClass->whole(*part.values), _context, [&](const std::string& path) {
            isComplete = false;
            if (!isSaid) // it follows from what was said
                return;
            const Writing& writing = FindWriting(_partSources[node][number], fields, path);
            Fail(*writing.file, writing.json, path,
                 "has to lead to an object; " + part.key + " does not work without it");
        });
        return isComplete;
    }

    // Who wrote the field last; if nobody did, who brought the component in.
    static const Writing& FindWriting(const PartSource& source, const FieldList& fields, std::string_view path)
    {
        const std::string_view key = path.substr(0, path.find_first_of(".["));
        const auto field = std::ranges::find(fields, key, &Field::key);
        const auto number = static_cast<std::size_t>(field - fields.begin());
        const auto writing = std::find_if(source.writings.rbegin(), source.writings.rend(),
                                          [&](const Writing& each) { return each.given[number]; });
        return writing == source.writings.rend() ? source.writings.front() : *writing;
    }

    void Fail(const Templates::File& file, const JsonValue& json, const std::string& key, std::string text)
    {
        Problems problems(file.name);
        JsonReader(*file.document, problems, _context).FailMissing(json, key, std::move(text));
        _problems.Take(std::move(problems));
    }

    Templates& _templates;
    Prototype& _prototype;
    Problems& _problems;
    FieldContext _context;
    std::vector<std::string> _reading;                 // the templates within each other that are being read now
    std::vector<std::vector<int>> _children;           // by node
    std::vector<std::vector<PartSource>> _partSources; // by node and part
    std::vector<Reference> _references;
    int _node = 0; // whose fields are being read
    Source* _source = nullptr;
};

Templates::Templates(std::filesystem::path folder, World& world, const ComponentTypes& types,
                     const FieldContext& context)
    : _world(&world), _types(&types), _context(&context)
{
    AddFolder(folder);
}

void Templates::AddFolder(const std::filesystem::path& folder)
{
    std::error_code error;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, error))
        if (entry.path().extension() == ".json")
            if (const auto [place, isNew] = _paths.emplace(entry.path().stem().string(), entry.path()); !isNew)
                Log::Warning("There are two templates named \"{}\": {} and {}. The first is used.", place->first,
                             place->second.string(), entry.path().string());
}

Templates::~Templates() = default;

bool Templates::Has(std::string_view name) const
{
    return _paths.contains(name);
}

const Templates::File* Templates::Open(const std::filesystem::path& path, Problems& problems)
{
    auto& file = _files[path.string()];
    if (!file)
    {
        file = std::make_unique<File>();
        file->name = path.string();
        const FileRead text = _texts.Read(path);
        Problems own(file->name);
        if (text.IsFound())
            file->document = JsonDocument::Parse(text.content, own);
        else
            own.Fail("cannot be read");
        problems.Take(std::move(own));
        Breathe(12);
    }
    return file->document ? file.get() : nullptr;
}

std::unique_ptr<Prototype> Templates::Read(const std::filesystem::path& file, Problems& problems)
{
    auto prototype = std::make_unique<Prototype>();
    TemplateReader reader(*this, *prototype, problems);
    if (const File* const opened = Open(file, problems))
        reader.Read(*opened, file.stem().string());
    return prototype;
}

const Prototype& Templates::Get(const std::string& name)
{
    auto& prototype = _prototypes[name];
    if (prototype)
        return *prototype;
    const HeldBreath held; // nobody else may find it half read
    Problems problems;
    if (const auto path = _paths.find(name); path != _paths.end())
        prototype = Read(path->second, problems);
    else
        problems.Fail("There is no template \"" + name + "\".");
    // Each template that contains a faulty one finds its faults anew.
    for (const Problem& problem : problems)
        if (const auto file = _files.find(problem.file);
            file == _files.end() || file->second->said.insert(problem.ToText()).second)
            Log::Warning("{}", problem.ToText());
    if (!prototype || prototype->_nodes.empty())
    {
        prototype = std::make_unique<Prototype>();
        prototype->_nodes.emplace_back();
        prototype->_nodes.back().name = name;
    }
    return *prototype;
}

void Templates::ReadFilesAhead()
{
    std::vector<std::filesystem::path> files;
    for (const auto& [name, path] : _paths)
        files.push_back(path);
    _texts.Begin(std::move(files));
}

bool Templates::ReadAhead(const std::string& name)
{
    std::vector<std::string> needed{name};
    for (std::size_t i = 0; i < needed.size(); ++i)
    {
        if (!Has(needed[i]))
            continue;
        const bool isNew = !_prototypes.contains(needed[i]);
        const Prototype& prototype = Get(needed[i]);
        if (isNew)
            return true;
        for (const std::string& other : prototype._named)
            if (std::ranges::find(needed, other) == needed.end())
                needed.push_back(other);
    }
    return false;
}

GameObject& Templates::Create(const TemplateName& name, GameObject* parent, std::optional<Vector2> position,
                              const Scope* scope)
{
    Scene* const scene = parent ? &parent->GetScene() : _world->GetActiveScene();
    if (!scene)
        throw std::logic_error("A copy of \"" + name.name + "\" has no scene to be in. Load a scene first.");
    return Get(name.name).Create(*_world, parent, *scene, scope ? *scope : scene->GetScope(), position);
}

std::vector<std::string> Templates::GetNames() const
{
    std::vector<std::string> names;
    for (const auto& [name, path] : _paths)
        names.push_back(name);
    return names;
}

Problems Templates::Check()
{
    Problems problems;
    for (const auto& [name, path] : _paths)
        Read(path, problems);
    return problems;
}

void CustomValue<TemplateName>::Read(TemplateName& value, const JsonValue& json, JsonReader& reader)
{
    if (!json.Is(JsonKind::Text))
        return reader.Fail(json, "must be the name of a template");
    value.name = json.GetText();
    const auto* const templates = reader.GetContext().Find<const Templates>();
    if (!templates || value.name.empty())
        return;
    if (!templates->Has(value.name))
        reader.Fail(json, "there is no template \"" + value.name + "\"");
    else if (auto* const references = reader.GetContext().Find<TemplateReferences>())
        references->Name(value.name);
}

void CustomValue<TemplateName>::Write(const TemplateName& value, JsonWriter& writer)
{
    writer.Text(value.name);
}
