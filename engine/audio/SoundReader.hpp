// Reads a sound part by part: Ogg Vorbis, and of a video what is heard in it. Slow: for other threads, one at a time.
#pragma once

#include "engine/audio/SoundClip.hpp"

#include <filesystem>
#include <memory>

class SoundReader
{
public:
    // Throws what is wrong with the file. In one that loops, its beginning follows its end.
    explicit SoundReader(const std::filesystem::path& path, bool loops = false);
    ~SoundReader();

    float GetSeconds() const;
    void SetTime(float seconds);
    // The next so many seconds: less where it ends, nothing after that.
    SoundClip Read(float seconds);
    SoundClip ReadAll() { return Read(GetSeconds()); }

private:
    struct File;
    std::unique_ptr<File> _file;
    bool _loops;
};
