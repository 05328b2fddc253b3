// Reads the pictures of a video, Ogg Theora, one after another. Its sound is read like any other (SoundClip.hpp). Slow:
// for other threads, one at a time.
#pragma once

#include "engine/render/Bitmap.hpp"

#include <filesystem>
#include <memory>

class VideoReader
{
public:
    // Throws what is wrong with the file.
    explicit VideoReader(const std::filesystem::path& file);
    ~VideoReader();

    Vector2 GetSize() const; // in pixels
    float GetSeconds() const;
    bool HasSound() const;

    // The picture that is shown at that time; null if that is the one given last. Time only goes forward.
    std::shared_ptr<Bitmap> ReadAt(float seconds);

private:
    struct Stream;
    std::unique_ptr<Stream> _stream;
};
