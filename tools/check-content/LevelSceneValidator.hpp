// What a scene of a level must not have twice: where the hero first appears, and places that are told apart by their
// names. Objects that are switched off do not count.
#pragma once

#include "engine/base/Problems.hpp"
#include "engine/scene/Prototype.hpp"

Problems ValidateLevelScene(const Prototype& scene, const std::string& file);

template <class T>
struct Placed
{
    const T* component;
    std::string name; // of its object
};

template <class T>
std::vector<Placed<T>> FindAll(const Prototype& scene)
{
    std::vector<Placed<T>> all;
    std::vector<bool> isActive; // by the number of the node; parents come first
    for (const Prototype::Node& node : scene.GetNodes())
    {
        isActive.push_back(node.isActive && (node.parent < 0 || isActive[static_cast<std::size_t>(node.parent)]));
        for (const Prototype::Part& part : node.parts)
            if (const T* const found = isActive.back() ? part.componentClass->As<T>(*part.values) : nullptr)
                all.push_back({found, node.name});
    }
    return all;
}
