// The files of content/animations by their names. Each is read when it is first needed.
#pragma once

#include "engine/assets/FileLibrary.hpp"
#include "engine/motion/AnimationSet.hpp"

#include <set>

class Animator;

// What states, parameters and calls are called in some file of content/animations: NameIn<AnimationNames> is one.
struct AnimationNames
{
    std::set<std::string> names;
    bool Has(const std::string& name) const { return names.contains(name); }
};

class AnimationSets : public FileLibrary<AnimationSet>
{
public:
    using FileLibrary::FileLibrary;

    // "people/Walk". Null if there is none.
    const AnimationClip* FindClip(const std::string& address);
    // Of all files, for the content's checker.
    AnimationNames CollectNames();

private:
    friend class Animator;

    void Complete(const std::string& name, AnimationSet& set, Problems& problems) override;
    void Connect(AnimationLayer& layer, const std::string& set, Problems& problems);
    void TakeOver(AnimationLayer& layer, Problems& problems);
    const AnimationClip* FindClip(const std::string& address, Problems& problems);

    // Those that run, in the order in which they were made: thousands that sleep are never looked at.
    std::vector<Animator*> _running;
    std::uint64_t _animatorCount = 0; // ever made
};
