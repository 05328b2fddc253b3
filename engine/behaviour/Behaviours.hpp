// Behaviour trees by name, from content/behaviours/NAME.json. Each is read when first needed, then copied for every
// creature.
//
//     {
//         "variables": { "RunSpeed": 4, "Target": null },       // what may be set from outside, and how it begins
//         "root": { "type": "Priority", "children": [
//             { "type": "Sequence", "children": [ { "type": "SeesThreat", "target": "$Target" },
//                                                 { "type": "Flee", "from": "$Target", "speed": "$RunSpeed" } ] },
//             { "type": "Graze" } ] }
//     }
#pragma once

#include "engine/base/Problems.hpp"
#include "engine/behaviour/BehaviourNode.hpp"

#include <filesystem>
#include <memory>
#include <unordered_map>

class Blackboard;
class FieldContext;

class Behaviours
{
public:
    // The context knows the classes of nodes, and what their fields ask for.
    Behaviours(std::filesystem::path folder, const FieldContext& context);

    bool Has(const std::string& name) const { return std::filesystem::exists(GetFile(name)); }
    // One creature's own copy, bound to its blackboard. Null if the file is missing or broken, which is logged once.
    std::unique_ptr<BehaviourNode> Create(const std::string& name, Blackboard& blackboard);

    // Reads every file and tells all that is wrong with them.
    Problems Check() const;

private:
    std::filesystem::path GetFile(const std::string& name) const { return _folder / (name + ".json"); }
    std::unique_ptr<BehaviourNode> Read(const std::filesystem::path& file, Problems& problems) const;

    std::filesystem::path _folder;
    const FieldContext* _context;
    std::unordered_map<std::string, std::unique_ptr<BehaviourNode>> _trees;
};
