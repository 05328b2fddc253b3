#include "engine/audio/SoundClip.hpp"

#include <stdexcept>
#include <vorbis/vorbisfile.h>

namespace
{
struct OpenFile
{
    explicit OpenFile(const std::filesystem::path& path)
    {
        if (ov_fopen(path.c_str(), &vorbis) != 0)
            throw std::runtime_error("it is missing, or no Ogg Vorbis");
    }
    ~OpenFile() { ov_clear(&vorbis); }

    OggVorbis_File vorbis;
};
} // namespace

SoundClip ReadSound(const std::filesystem::path& path)
{
    OpenFile file(path);
    const vorbis_info& info = *ov_info(&file.vorbis, -1);
    if (info.channels > 2)
        throw std::runtime_error("it has more than two channels");

    SoundClip clip{static_cast<int>(info.rate), info.channels, {}};
    const auto whole = static_cast<std::size_t>(ov_pcm_total(&file.vorbis, -1) * info.channels);
    clip.samples.resize(whole);
    std::size_t read = 0;
    while (read < whole)
    {
        int section = 0;
        const long bytes = ov_read(&file.vorbis, reinterpret_cast<char*>(clip.samples.data() + read),
                                   static_cast<int>((whole - read) * sizeof(std::int16_t)), 0, 2, 1, &section);
        if (bytes <= 0)
            throw std::runtime_error("it is damaged");
        read += static_cast<std::size_t>(bytes) / sizeof(std::int16_t);
    }
    return clip;
}
