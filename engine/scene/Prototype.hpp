// A template that was read once and can be copied many times: a tree of objects with their components' fields.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/scene/World.hpp"

#include <deque>

struct CopiedObjects;

class Prototype
{
public:
    struct Part
    {
        std::string key; // the class's name, perhaps followed by a space and a word to tell two apart
        const ComponentClass* componentClass;
        std::unique_ptr<Component> values; // never enters the world
    };
    struct Node
    {
        std::string name;
        std::string tag;
        int layer = 0;
        int parent = -1;
        bool isActive = true;
        bool isActor = false;
        Vector2 position{0};
        Vector2 scale{1};
        float rotation = 0;
        std::vector<Part> parts;
    };

    // Parents stand before their children; the first is the root.
    const std::deque<Node>& GetNodes() const { return _nodes; }

    // Makes a copy whose inner references are aimed at itself. Its components get what they need from `scope` and are
    // awake when this returns. Without a parent it becomes a root of the scene.
    GameObject& Create(World& world, GameObject* parent, Scene& scene, const Scope& scope,
                       std::optional<Vector2> position = {}) const;
    // For a scene: the root's children become the roots of the scene.
    void Fill(World& world, Scene& scene, const Scope& scope) const;

private:
    friend class TemplateReader;
    friend class Templates;

    std::vector<GameObject*> Copy(World& world, GameObject* parent, Scene& scene, std::size_t firstNode) const;

    std::deque<Node> _nodes;         // a level has thousands: they stay where they are
    std::vector<std::string> _named; // the templates that its fields name
    std::vector<int> _references;    // by the number that a reference holds in `values`: the node it means, or -1
};

// What a path in a template means, while the template is read and while it is copied. A Ref in a prototype's values
// holds a number in place of a target.
class TemplateReferences
{
public:
    virtual ~TemplateReferences() = default;
    // `isFitting` says whether a component of the target is what the field holds; null if it holds the object.
    virtual std::uint32_t Add(std::string_view path, const JsonValue& json, bool (*isFitting)(Component&)) = 0;
    virtual bool LeadsSomewhere(std::uint32_t reference) const = 0;
    // A field holds the name of another template.
    virtual void Name(const std::string& other) = 0;
};

struct CopiedObjects
{
    const std::vector<int>& references;
    const std::vector<GameObject*>& objects;

    GameObject* Find(std::uint32_t reference) const
    {
        const int node = reference == 0 ? -1 : references[reference - 1];
        return node < 0 ? nullptr : objects[static_cast<std::size_t>(node)];
    }
};

// A reference to an object or component is written as its path from the object that writes it: "Body/List", "../Gate",
// "." for itself, "/Ranch/Gate" from the template's root. A component whose references are not all set is left off, but
// for those that are described as Optional().
template <class T>
struct CustomValue<Ref<T>>
{
    static void Read(Ref<T>& value, const JsonValue& json, JsonReader& reader);
    static void Write(const Ref<T>& value, JsonWriter& writer);
    static void Copy(Ref<T>& to, const Ref<T>& from, const FieldContext& context)
    {
        const auto* const copies = context.Find<const CopiedObjects>();
        if (!copies)
        {
            to = from;
            return;
        }
        GameObject* const object = copies->Find(from.GetPlaceholder());
        if constexpr (std::is_same_v<T, GameObject>)
            to = object;
        else
            to = object ? object->Find<T>() : nullptr;
    }
    static bool IsSet(const Ref<T>& value, const FieldContext& context)
    {
        const auto* const references = context.Find<TemplateReferences>();
        return !references || references->LeadsSomewhere(value.GetPlaceholder());
    }
};

namespace PrototypeDetail
{
std::uint32_t ReadReference(const JsonValue& json, JsonReader& reader, bool (*isFitting)(Component&));
void WriteReference(const GameObject* object, JsonWriter& writer);
} // namespace PrototypeDetail

template <class T>
void CustomValue<Ref<T>>::Read(Ref<T>& value, const JsonValue& json, JsonReader& reader)
{
    bool (*isFitting)(Component&) = nullptr;
    if constexpr (!std::is_same_v<T, GameObject>)
        isFitting = [](Component& component) {
            return component.GetClass().template As<T>(component) != nullptr;
        };
    value = Ref<T>::Placeholder(PrototypeDetail::ReadReference(json, reader, isFitting));
}

template <class T>
void CustomValue<Ref<T>>::Write(const Ref<T>& value, JsonWriter& writer)
{
    const T* const target = value.Get();
    if constexpr (std::is_same_v<T, GameObject>)
        PrototypeDetail::WriteReference(target, writer);
    else
    {
        const auto* const component = dynamic_cast<const Component*>(target);
        PrototypeDetail::WriteReference(component ? &component->GetObject() : nullptr, writer);
    }
}
