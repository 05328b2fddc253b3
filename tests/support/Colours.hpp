// Colours that tests paint with and find again in pictures.
#pragma once

#include "engine/render/Vertex.hpp"

constexpr ByteColour Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255}, Black{0, 0, 0}, Violet{0x9A, 0x62, 0xB5};
