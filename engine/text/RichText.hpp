// Text with marks in it: <color=#RRGGBB[AA]>…</color>, <alpha=#AA> up to the end or the next one, and pictures in the
// line, <sprite="name" index=0>. Whatever is no whole mark of these shows as it stands.
#pragma once

#include "engine/base/Geometry.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct RichText
{
    // How a part of the text differs from the rest.
    struct Ink
    {
        std::optional<Colour> colour;
        float opacity = 1;
        std::string picture; // stands in the text as one character
        bool operator==(const Ink&) const = default;
    };
    struct Run
    {
        std::size_t begin; // byte of `text`; it goes on to the next run
        Ink ink;
    };

    static RichText Parse(std::string_view marked);

    std::string text;
    std::vector<Run> runs; // none if all of it is plain
};
