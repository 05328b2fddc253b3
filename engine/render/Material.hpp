// How the rare thing is drawn that does not come from the atlas pages: a rope with a texture that moves along it, a
// video, the picture of a second camera, light that adds up.
#pragma once

#include "engine/base/Geometry.hpp"

class Picture;

class Material
{
public:
    Picture* picture = nullptr; // null for the atlas pages
    // The texture's place on the vertices: their coordinates are multiplied by the first, then moved by the second.
    Vector2 repeat{1};
    Vector2 offset{0};
    bool isLight = false; // adds to what is beneath instead of covering it
};
