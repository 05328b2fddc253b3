#include "engine/scene/Prototype.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/SlicedWork.hpp"

// Objects and components first, then their fields, so that references find their targets.
std::vector<GameObject*> Prototype::Copy(World& world, GameObject* parent, Scene& scene, std::size_t firstNode) const
{
    std::vector<GameObject*> objects(_nodes.size());
    for (std::size_t i = firstNode; i < _nodes.size(); ++i)
    {
        const Node& node = _nodes[i];
        GameObject* const above = node.parent < 0 ? nullptr : objects[static_cast<std::size_t>(node.parent)];
        GameObject& object = world.Prepare(node.name, above ? above : parent, scene);
        object.SetTag(node.tag);
        object.SetLayer(node.layer);
        object.SetIsActor(node.isActor);
        object.SetActive(node.isActive);
        object.SetLocal(node.position, node.rotation, node.scale);
        objects[i] = &object;
        for (const Part& part : node.parts)
            world.PrepareComponent(object, *part.componentClass);
        Breathe(1);
    }

    const CopiedObjects copies{_references, objects};
    FieldContext context;
    context.Set(copies);
    for (std::size_t i = firstNode; i < _nodes.size(); ++i)
    {
        for (std::size_t part = 0; part < _nodes[i].parts.size(); ++part)
        {
            const ComponentClass& componentClass = *_nodes[i].parts[part].componentClass;
            CopyFields(componentClass.fields(), componentClass.whole(*objects[i]->GetComponents()[part]),
                       componentClass.whole(*_nodes[i].parts[part].values), context);
        }
        Breathe(1);
    }
    return objects;
}

GameObject& Prototype::Create(World& world, GameObject* parent, Scene& scene, const Scope& scope,
                              std::optional<Vector2> position) const
{
    GameObject& root = *Copy(world, parent, scene, 0).front();
    if (position)
        root.SetLocalPosition(*position);
    try
    {
        world.Enter(root, scope);
    }
    catch (...) // someone did not get what they need
    {
        root.DestroyNow();
        throw;
    }
    return root;
}

void Prototype::Fill(World& world, Scene& scene, const Scope& scope) const
{
    const std::vector<GameObject*> objects = Copy(world, nullptr, scene, 1);
    std::vector<GameObject*> roots;
    for (std::size_t i = 1; i < _nodes.size(); ++i)
        if (_nodes[i].parent == 0)
            roots.push_back(objects[i]);
    world.Enter(roots, scope);
}

std::uint32_t PrototypeDetail::ReadReference(const JsonValue& json, JsonReader& reader, bool (*isFitting)(Component&))
{
    auto* const references = reader.GetContext().Find<TemplateReferences>();
    if (!references || !json.Is(JsonKind::Text))
    {
        reader.Fail(json, references ? "must be the path of an object, such as \"Body/List\""
                                     : "names an object, but there are none here");
        return 0;
    }
    return references->Add(json.GetText(), json, isFitting);
}

void PrototypeDetail::WriteReference(const GameObject* object, JsonWriter& writer)
{
    if (object)
        writer.Text(object->GetPath());
    else
        writer.Null();
}
