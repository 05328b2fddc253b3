#include "engine/motion/AnimationSets.hpp"

#include "engine/base/Text.hpp"

namespace
{
// "people/Walk" is "people" and "Walk".
std::pair<std::string, std::string> SplitAddress(const std::string& address)
{
    const std::size_t slash = address.rfind('/');
    if (slash == std::string::npos)
        return {"", address};
    return {address.substr(0, slash), address.substr(slash + 1)};
}

void Connect(std::vector<AnimationChange>& changes, const AnimationLayer& layer, Problems& problems)
{
    for (AnimationChange& change : changes)
    {
        change.target = layer.Find(HashOf(change.to));
        if (change.target == layer.states.size())
            problems.Fail("there is no state \"" + change.to + "\" to go to");
        for (const auto& [parameter, condition] : change.when)
            change.conditions.emplace_back(HashOf(parameter), condition);
    }
    std::erase_if(changes, [&](const AnimationChange& change) { return change.target == layer.states.size(); });
}

bool AsksSpeed(const AnimationLayer& layer)
{
    const auto asks = [](const AnimationChange& change) {
        return change.when.Contains("Speed");
    };
    return std::any_of(layer.any.begin(), layer.any.end(), asks) ||
           std::any_of(layer.states.begin(), layer.states.end(), [&](const auto& state) {
               return state.second.stride > 0 || std::any_of(state.second.next.begin(), state.second.next.end(), asks);
           });
}
} // namespace

AnimationNames AnimationSets::CollectNames()
{
    AnimationNames all;
    const auto addParameters = [&](const std::vector<AnimationChange>& changes) {
        for (const AnimationChange& change : changes)
            for (const auto& [parameter, condition] : change.when)
                all.names.insert(parameter);
    };
    VisitAll([&](const AnimationSet& set) {
        for (const auto& [name, clip] : set.clips)
            for (const AnimationClip::Event& event : clip.events)
                all.names.insert(event.call);
        for (const AnimationLayer& layer : set.layers)
        {
            addParameters(layer.any);
            for (const auto& [name, state] : layer.states)
            {
                all.names.insert({name, state.speedBy});
                addParameters(state.next);
            }
        }
    });
    return all;
}

const AnimationClip* AnimationSets::FindClip(const std::string& address)
{
    const auto [set, name] = SplitAddress(address);
    const auto& clips = Get(set).clips;
    const auto clip = clips.find(name);
    return clip == clips.end() ? nullptr : &clip->second;
}

const AnimationClip* AnimationSets::FindClip(const std::string& address, Problems& problems)
{
    const AnimationClip* const clip = FindClip(address);
    if (!clip)
        problems.Fail("there is no clip \"" + address + "\"");
    return clip;
}

// Files may use each other's clips.
void AnimationSets::Complete(const std::string& name, AnimationSet& set, Problems& problems)
{
    for (auto& [clipName, clip] : set.clips)
        clip.Prepare();
    for (AnimationLayer& layer : set.layers)
    {
        Connect(layer, name, problems);
        set.asksSpeed |= AsksSpeed(layer);
    }
}

void AnimationSets::Connect(AnimationLayer& layer, const std::string& set, Problems& problems)
{
    if (!layer.from.empty())
        return TakeOver(layer, problems);
    for (auto& [name, state] : layer.states)
    {
        state.name = HashOf(name);
        state.speedParameter = HashOf(state.speedBy);
        const std::string clip = state.clip.empty() ? name : state.clip;
        state.played = FindClip(clip.find('/') == std::string::npos ? set + "/" + clip : clip, problems);
    }
    for (auto& [name, state] : layer.states)
        ::Connect(state.next, layer, problems);
    ::Connect(layer.any, layer, problems);
}

// The states of another file's layer, for parts of another name.
void AnimationSets::TakeOver(AnimationLayer& layer, Problems& problems)
{
    const auto [set, number] = SplitAddress(layer.from);
    const auto& layers = Get(set).layers;
    const auto place = static_cast<std::size_t>(Text::ToInteger(number).value_or(-1));
    if (place >= layers.size())
        return problems.Fail("there is no layer \"" + layer.from + "\"");
    layer.states = layers[place].states;
    layer.any = layers[place].any;
}
