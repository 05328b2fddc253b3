// A video while it is shot: pictures of the game, and a sound that goes with them. Written as Ogg Theora.
#pragma once

#include "engine/render/Bitmap.hpp"
#include "tools/sounds/OggFile.hpp"

class Film
{
public:
    static constexpr int PicturesPerSecond = 24;

    Film(int width, int height);
    ~Film();

    void Add(const Bitmap& picture);
    float GetSeconds() const { return static_cast<float>(_count) / PicturesPerSecond; }
    void Write(const std::filesystem::path& path, std::span<const Wave> sound);

private:
    struct Encoder;
    std::unique_ptr<Encoder> _encoder;
    int _count = 0;
};
