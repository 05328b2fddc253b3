// How the rare thing is drawn that does not come from the atlas pages: a rope with a texture that moves along it, a
// video, the picture of a second camera, light that adds up.
#pragma once

#include "engine/base/Geometry.hpp"

class Picture;

class Material
{
public:
    Picture* picture = nullptr; // null for the atlas pages
    // The vertices' places on the texture are multiplied by the first, then moved by the second. For a picture that
    // repeats (Picture::SetRepeating).
    Vector2 repeat{1};
    Vector2 offset{0};
    bool isLight = false; // adds to what is beneath instead of covering it
};
