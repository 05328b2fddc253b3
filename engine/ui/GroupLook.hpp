// What a group of the user interface does to the looks of its parts.
#pragma once

#include "engine/render/Vertex.hpp"

#include <span>

template <class Record>
class Fields;

struct GroupLook
{
    struct Wash
    {
        float power = 0; // 0 to 1
        Colour colour;

        bool operator==(const Wash&) const = default;
        static void Describe(Fields<Wash>& fields);
    };
    float alpha = 1;
    Wash grey; // the colours are taken away, then the grey is multiplied with this one
    Wash tint; // covers what is there

    // As seen through another group around it: of two washes the stronger one shows.
    GroupLook Within(const GroupLook& outer) const;
    bool ChangesColours() const { return grey.power > 0 || tint.power > 0; }
    void ChangeColours(std::span<Vertex> vertices) const;

    bool operator==(const GroupLook&) const = default;
};
