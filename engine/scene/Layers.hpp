// The numbered layers that objects are on, and which of them meet each other in the world's physics. Written in
// content/settings/layers.json.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class Problems;

// A bit for each layer.
using LayerMask = std::uint32_t;

template <class... Numbers>
constexpr LayerMask MaskOf(Numbers... layers)
{
    return (LayerMask{0} | ... | (LayerMask{1} << static_cast<int>(layers)));
}

class Layers
{
public:
    static constexpr int Count = 32;

    // Nothing is named, and everything meets everything.
    Layers();
    static Layers Read(std::string_view text, Problems& problems);

    std::optional<int> Find(std::string_view name) const;
    const std::string& GetName(int layer) const { return _names[static_cast<std::size_t>(layer)]; }
    LayerMask GetMeetings(int layer) const { return _meetings[static_cast<std::size_t>(layer)]; }

private:
    std::array<std::string, Count> _names;
    std::array<LayerMask, Count> _meetings;
};
