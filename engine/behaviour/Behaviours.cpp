#include "engine/behaviour/Behaviours.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/behaviour/Parameter.hpp"
#include "engine/platform/Files.hpp"

namespace
{
using Root = std::unique_ptr<BehaviourNode>;

// The places where a node should be and is none, as "root.children[2].child".
void FindMissing(const ValueType& type, void* value, const std::string& path, const FieldContext& context,
                 std::vector<std::string>& missing)
{
    if (type.kind == ValueKind::Polymorphic && *type.As<PolymorphicType>().base == typeid(BehaviourNode) &&
        !type.As<PolymorphicType>().get(value))
        missing.push_back(path);
    const bool isList = type.kind == ValueKind::List;
    VisitParts(type, value, context, [&](std::string_view key, const ValueType& part, void* partValue) {
        const std::string partPath = path + (isList ? "[" : ".") + std::string(key) + (isList ? "]" : "");
        FindMissing(part, partValue, partPath, context, missing);
    });
}
} // namespace

Behaviours::Behaviours(std::filesystem::path folder, const FieldContext& context)
    : _folder(std::move(folder)), _context(&context)
{}

std::unique_ptr<BehaviourNode> Behaviours::Create(const std::string& name, Blackboard& blackboard)
{
    const auto [tree, isNew] = _trees.try_emplace(name);
    if (isNew)
    {
        Problems problems(GetFile(name).string());
        tree->second = Read(GetFile(name), problems);
        problems.Log();
    }
    FieldContext context = *_context;
    context.Set(blackboard);
    Root copy;
    CopyValue(TypeOf<Root>(), &copy, &tree->second, context);
    return copy;
}

std::unique_ptr<BehaviourNode> Behaviours::Read(const std::filesystem::path& file, Problems& problems) const
{
    const FileRead text = Files::Read(file);
    if (!text.IsFound())
        problems.Fail("there is no such behaviour tree");
    const auto document = text.IsFound() ? JsonDocument::Parse(text.content, problems) : nullptr;
    if (!document)
        return nullptr;

    const BehaviourVariables variables{document->GetRoot().Find("variables")};
    FieldContext context = *_context;
    context.Set(variables);
    JsonReader reader(*document, problems, context);
    Root root;
    reader.Read(root, document->GetRoot().Find("root"));

    std::vector<std::string> missing;
    FindMissing(TypeOf<Root>(), &root, "root", context, missing);
    if (missing.empty())
        return root;
    if (!problems.HasErrors())
        for (const std::string& path : missing)
            problems.Add(true, 0, path, "must be a node");
    return nullptr;
}

Problems Behaviours::Check() const
{
    Problems all(_folder.string());
    if (!std::filesystem::exists(_folder))
        return all;
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder))
        if (entry.path().extension() == ".json")
            files.push_back(entry.path());
    std::sort(files.begin(), files.end());
    for (const auto& file : files)
    {
        Problems problems(file.string());
        Read(file, problems);
        all.Take(std::move(problems));
    }
    return all;
}
