// How far the parts of something are from their rest: what clips are made of and what animators compute. All zeros is
// the thing as it was drawn, so that one clip serves every figure whose parts have the same names.
#pragma once

#include <array>
#include <cstddef>
#include <string>
#include <string_view>

enum PoseValue : unsigned char
{
    PoseX, // ahead and up, in the units of what it stands in
    PoseY,
    PoseTurn,   // degrees counter-clockwise
    PoseWidth,  // 0.1 is a tenth wider
    PoseHeight, // 0.1 is a tenth taller
    PoseFade,   // 1 is invisible
    PoseValueCount
};
using PartPose = std::array<float, PoseValueCount>;

// What an animator can pose: a figure, or the objects below it.
class IPosed
{
public:
    virtual ~IPosed() = default;

    // "root" is all of it. -1 if it has no such part.
    virtual int FindPart(std::string_view name) = 0;
    virtual std::size_t CountParts() const = 0;
    // Shows another sprite there for now; null for its own.
    virtual void SwapSprite(int part, const std::string* address) = 0;
};
