#include "engine/render/Bitmap.hpp"

#include <SDL_image.h>

bool SavePng(const Bitmap& picture, const std::string& path)
{
    std::vector<ByteColour> plain = picture.pixels; // files hold colours that are not multiplied with their opacity
    for (ByteColour& p : plain)
        if (p.a != 0 && p.a != 255)
            p = {static_cast<std::uint8_t>(std::min(p.r * 255 / p.a, 255)),
                 static_cast<std::uint8_t>(std::min(p.g * 255 / p.a, 255)),
                 static_cast<std::uint8_t>(std::min(p.b * 255 / p.a, 255)), p.a};
    SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormatFrom(plain.data(), picture.width, picture.height, 32,
                                                                    picture.width * 4, SDL_PIXELFORMAT_RGBA32);
    const bool isSaved = surface && IMG_SavePNG(surface, path.c_str()) == 0;
    SDL_FreeSurface(surface);
    return isSaved;
}
