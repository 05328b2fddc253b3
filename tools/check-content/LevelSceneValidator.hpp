// What a scene of a level must not have twice: where the hero first appears, and places that are told apart by their
// names; and what must not stand where he gathers. Objects that are switched off do not count.
#pragma once

#include "engine/base/Problems.hpp"
#include "engine/scene/Prototype.hpp"

Problems ValidateLevelScene(const Prototype& scene, const std::string& file);

template <class T>
struct Placed
{
    const T* component;
    std::string name; // of its object
    Vector2 position; // in the level
};

template <class T>
std::vector<Placed<T>> FindAll(const Prototype& scene)
{
    std::vector<Placed<T>> all;
    std::vector<bool> isActive; // by the number of the node; parents come first
    std::vector<Affine> places;
    for (const Prototype::Node& node : scene.GetNodes())
    {
        const auto parent = static_cast<std::size_t>(node.parent);
        const Affine place = Affine::From(node.position, node.rotation, node.scale);
        isActive.push_back(node.isActive && (node.parent < 0 || isActive[parent]));
        places.push_back(node.parent < 0 ? place : places[parent] * place);
        for (const Prototype::Part& part : node.parts)
            if (const T* const found = isActive.back() ? part.componentClass->As<T>(*part.values) : nullptr)
                all.push_back({found, node.name, places.back().at});
    }
    return all;
}
