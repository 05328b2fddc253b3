#include "tools/sounds/OggFile.hpp"

#include <algorithm>
#include <fstream>
#include <stdexcept>
#include <vorbis/vorbisenc.h>

namespace
{
constexpr float Quality = 0.3f;          // of 1: nobody hears more on a phone
constexpr std::size_t AtOnce = 1 << 12;  // samples
constexpr int SerialNumber = 0x0D057E6E; // the same in each run, so that an unchanged sound stays the same file

class Encoder
{
public:
    explicit Encoder(int channels)
    {
        vorbis_info_init(&_info);
        vorbis_encode_init_vbr(&_info, channels, Rate, Quality);
        vorbis_comment_init(&_comment);
        vorbis_analysis_init(&_state, &_info);
        vorbis_block_init(&_state, &_block);
        ogg_stream_init(&_stream, SerialNumber);

        ogg_packet headers[3];
        vorbis_analysis_headerout(&_state, &_comment, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers)
        {
            ogg_stream_packetin(&_stream, &header);
            if (&header != &headers[1]) // the first has a page of its own
                for (ogg_page page; ogg_stream_flush(&_stream, &page);)
                    Keep(page, true);
        }
    }
    ~Encoder()
    {
        ogg_stream_clear(&_stream);
        vorbis_block_clear(&_block);
        vorbis_dsp_clear(&_state);
        vorbis_comment_clear(&_comment);
        vorbis_info_clear(&_info);
    }

    // None at the end.
    void Take(std::span<const Wave> channels, std::size_t from, std::size_t count)
    {
        if (count)
        {
            float** const into = vorbis_analysis_buffer(&_state, static_cast<int>(count));
            for (std::size_t channel = 0; channel < channels.size(); ++channel)
                std::copy_n(channels[channel].samples.data() + from, count, into[channel]);
        }
        vorbis_analysis_wrote(&_state, static_cast<int>(count));
        while (vorbis_analysis_blockout(&_state, &_block) == 1)
        {
            vorbis_analysis(&_block, nullptr);
            vorbis_bitrate_addblock(&_block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&_state, &packet);)
                ogg_stream_packetin(&_stream, &packet);
            for (ogg_page page; ogg_stream_pageout(&_stream, &page);)
                Keep(page, false);
        }
    }

    std::vector<OggPage> pages;

private:
    void Keep(const ogg_page& page, bool isHeader)
    {
        std::string bytes(reinterpret_cast<const char*>(page.header), static_cast<std::size_t>(page.header_len));
        bytes.append(reinterpret_cast<const char*>(page.body), static_cast<std::size_t>(page.body_len));
        pages.push_back({std::move(bytes), vorbis_granule_time(&_state, ogg_page_granulepos(&page)), isHeader});
    }

    vorbis_info _info;
    vorbis_comment _comment;
    vorbis_dsp_state _state;
    vorbis_block _block;
    ogg_stream_state _stream;
};
} // namespace

std::vector<OggPage> EncodeSound(std::span<const Wave> channels)
{
    Encoder encoder(static_cast<int>(channels.size()));
    const std::size_t whole = channels[0].samples.size();
    for (std::size_t at = 0; at < whole; at += AtOnce)
        encoder.Take(channels, at, std::min(AtOnce, whole - at));
    encoder.Take(channels, whole, 0);
    return std::move(encoder.pages);
}

void WriteOgg(const std::filesystem::path& path, std::span<const OggPage> pages)
{
    std::ofstream file(path, std::ios::binary);
    for (const OggPage& page : pages)
        file << page.bytes;
    if (!file.flush())
        throw std::runtime_error(path.string() + " cannot be written");
}
