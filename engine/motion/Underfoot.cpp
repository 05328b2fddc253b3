#include "engine/motion/Underfoot.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/World.hpp"

void Underfoot::Describe(Fields<Underfoot>& fields)
{
    fields.Add<&Underfoot::_size>("size");
    fields.Add<&Underfoot::_instead>("instead");
}

const NameIn<Feedbacks>& Underfoot::Find(const World& world, const NameIn<Feedbacks>& feedback, Vector2 at)
{
    const NameIn<Feedbacks>* built = nullptr;
    const NameIn<Feedbacks>* grown = nullptr;
    world.ForEach<Underfoot>([&](const Underfoot& ground) {
        const auto other = ground._instead.find(feedback.name);
        if (other == ground._instead.end())
            return;
        if (ground._size == Vector2(0))
            grown = &other->second;
        else if (Rect::Around(ground.GetObject().GetPosition(), ground._size).Contains(at))
            built = &other->second;
    });
    return built ? *built : grown && !GroundShape::IsDustAt(world, at) ? *grown : feedback;
}
