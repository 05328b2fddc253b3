// The files of content/animations by their names. Each is read when it is first needed.
#pragma once

#include "engine/base/Problems.hpp"
#include "engine/motion/AnimationSet.hpp"

#include <filesystem>
#include <memory>

class AnimationSets
{
public:
    // The context outlives this.
    AnimationSets(std::filesystem::path folder, const FieldContext& context);

    bool Has(const std::string& name) const { return std::filesystem::exists(_folder / (name + ".json")); }
    // Never moves, and lives as long as this does. An empty one, with a word in the log, if there is none.
    const AnimationSet& Get(const std::string& name);
    // "people/Walk". Null if there is none.
    const AnimationClip* FindClip(const std::string& address);

    // Reads every file and tells all that is wrong with them.
    Problems Check();

private:
    void Read(const std::string& name, AnimationSet& set, Problems& problems);
    void Connect(AnimationLayer& layer, const std::string& set, Problems& problems);
    void TakeOver(AnimationLayer& layer, Problems& problems);
    const AnimationClip* FindClip(const std::string& address, Problems& problems);

    std::filesystem::path _folder;
    const FieldContext* _context;
    std::map<std::string, std::unique_ptr<AnimationSet>, std::less<>> _sets;
    Problems* _checked = nullptr; // takes the faults while everything is checked
};
