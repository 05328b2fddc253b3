#include "engine/audio/SoundReader.hpp"

#include <cmath>
#include <stdexcept>
#include <vorbis/vorbisfile.h>

struct SoundReader::File
{
    explicit File(const std::filesystem::path& path)
    {
        if (ov_fopen(path.c_str(), &vorbis) != 0)
            throw std::runtime_error("it is missing, or no Ogg Vorbis");
        rate = static_cast<int>(ov_info(&vorbis, -1)->rate);
        channels = ov_info(&vorbis, -1)->channels;
        length = ov_pcm_total(&vorbis, -1);
    }
    ~File() { ov_clear(&vorbis); }

    OggVorbis_File vorbis;
    int rate = 0;
    int channels = 0;
    ogg_int64_t length = 0; // in samples of one channel, as vorbisfile counts
};

SoundReader::SoundReader(const std::filesystem::path& path, bool loops)
    : _file(std::make_unique<File>(path)), _loops(loops)
{
    if (_file->channels > 2 || _file->length <= 0)
        throw std::runtime_error("it is empty, or has more than two channels");
}

SoundReader::~SoundReader() = default;

float SoundReader::GetSeconds() const
{
    return static_cast<float>(_file->length) / static_cast<float>(_file->rate);
}

void SoundReader::SetTime(float seconds)
{
    ov_pcm_seek(&_file->vorbis, static_cast<ogg_int64_t>(seconds * static_cast<float>(_file->rate)) % _file->length);
}

SoundClip SoundReader::Read(float seconds)
{
    SoundClip clip{_file->rate, _file->channels, {}};
    clip.samples.resize(static_cast<std::size_t>(std::lround(seconds * static_cast<float>(clip.rate))) *
                        static_cast<std::size_t>(clip.channels));
    std::size_t read = 0;
    while (read < clip.samples.size())
    {
        const auto room = static_cast<int>((clip.samples.size() - read) * sizeof(std::int16_t));
        int section = 0;
        const long bytes = ov_read(&_file->vorbis, reinterpret_cast<char*>(clip.samples.data() + read), room, 0,
                                   sizeof(std::int16_t), 1, &section);
        if (bytes < 0)
            throw std::runtime_error("it is damaged");
        read += static_cast<std::size_t>(bytes) / sizeof(std::int16_t);
        if (bytes == 0 && (!_loops || ov_pcm_seek(&_file->vorbis, 0) != 0))
            break;
    }
    clip.samples.resize(read);
    return clip;
}
