// The files of content/animations by their names. Each is read when it is first needed.
#pragma once

#include "engine/assets/FileLibrary.hpp"
#include "engine/motion/AnimationSet.hpp"

class AnimationSets : public FileLibrary<AnimationSet>
{
public:
    using FileLibrary::FileLibrary;

    // "people/Walk". Null if there is none.
    const AnimationClip* FindClip(const std::string& address);

private:
    void Complete(const std::string& name, AnimationSet& set, Problems& problems) override;
    void Connect(AnimationLayer& layer, const std::string& set, Problems& problems);
    void TakeOver(AnimationLayer& layer, Problems& problems);
    const AnimationClip* FindClip(const std::string& address, Problems& problems);
};
