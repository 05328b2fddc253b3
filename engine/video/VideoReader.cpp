#include "engine/video/VideoReader.hpp"

#include <algorithm>
#include <fstream>
#include <stdexcept>
#include <theora/theoradec.h>

namespace
{
// Takes a file apart into the pages of its streams.
class Pages
{
public:
    explicit Pages(const std::filesystem::path& path) : _file(path, std::ios::binary) { ogg_sync_init(&_sync); }
    ~Pages() { ogg_sync_clear(&_sync); }

    // False at the end of the file.
    bool Next(ogg_page& page)
    {
        constexpr long AtOnce = 1 << 14;
        for (int found = 0; found != 1;)
        {
            found = ogg_sync_pageout(&_sync, &page);
            if (found != 0) // a page, or some bytes before the next one
                continue;
            _file.read(ogg_sync_buffer(&_sync, AtOnce), AtOnce);
            if (_file.gcount() == 0)
                return false;
            ogg_sync_wrote(&_sync, static_cast<long>(_file.gcount()));
        }
        return true;
    }
    void Rewind() { Seek(0, std::ios::beg); }
    // So many bytes before the end, or at the beginning of a shorter file.
    void SeekBeforeEnd(std::streamoff bytes)
    {
        Seek(0, std::ios::end);
        Seek(std::max(static_cast<std::streamoff>(_file.tellg()) - bytes, std::streamoff(0)), std::ios::beg);
    }

private:
    void Seek(std::streamoff offset, std::ios::seekdir from)
    {
        _file.clear();
        _file.seekg(offset, from);
        ogg_sync_reset(&_sync);
    }

    std::ifstream _file;
    ogg_sync_state _sync;
};

std::uint8_t ToByte(int value)
{
    return static_cast<std::uint8_t>(std::clamp(value >> 16, 0, 255));
}

// Brightness and two differences of colour, of which there may be fewer, become red, green and blue.
Bitmap ToBitmap(const th_ycbcr_buffer& planes, const th_info& info)
{
    Bitmap picture(static_cast<int>(info.pic_width), static_cast<int>(info.pic_height));
    const int halfX = info.pixel_fmt != TH_PF_444, halfY = info.pixel_fmt == TH_PF_420;
    ByteColour* pixel = picture.pixels.data();
    for (int row = 0; row < picture.height; ++row)
    {
        const int y = row + static_cast<int>(info.pic_y), left = static_cast<int>(info.pic_x);
        const unsigned char* const light = planes[0].data + y * planes[0].stride;
        const unsigned char* const blueness = planes[1].data + (y >> halfY) * planes[1].stride;
        const unsigned char* const redness = planes[2].data + (y >> halfY) * planes[2].stride;
        for (int x = left; x < left + picture.width; ++x)
        {
            // As ITU-R BT.601 has it, in parts of 65536.
            const int grey = (light[x] - 16) * 76309 + 32768;
            const int blue = blueness[x >> halfX] - 128, red = redness[x >> halfX] - 128;
            *pixel++ = {ToByte(grey + 104597 * red), ToByte(grey - 25675 * blue - 53279 * red),
                        ToByte(grey + 132201 * blue), 255};
        }
    }
    return picture;
}
} // namespace

struct VideoReader::Stream
{
    explicit Stream(const std::filesystem::path& path) : pages(path)
    {
        th_info_init(&info);
        th_comment_init(&comment);
        th_setup_info* setup = nullptr;
        try
        {
            ReadHeaders(setup);
        }
        catch (...)
        {
            th_setup_free(setup);
            Clear();
            throw;
        }
        decoder = th_decode_alloc(&info, setup);
        th_setup_free(setup);
        MeasureLength();
    }
    ~Stream()
    {
        th_decode_free(decoder);
        Clear();
    }
    void Clear()
    {
        ogg_stream_clear(&packets);
        th_comment_clear(&comment);
        th_info_clear(&info);
    }

    bool NextPacket(ogg_packet& packet)
    {
        while (ogg_stream_packetout(&packets, &packet) != 1)
        {
            ogg_page page;
            if (!pages.Next(page))
                return false;
            ogg_stream_pagein(&packets, &page); // which takes no other stream's
        }
        return true;
    }

    // Each stream begins with a page that says what it is.
    void ReadHeaders(th_setup_info*& setup)
    {
        bool isFound = false;
        ogg_page page;
        while (pages.Next(page) && ogg_page_bos(&page))
        {
            const std::string_view body(reinterpret_cast<const char*>(page.body),
                                        static_cast<std::size_t>(page.body_len));
            hasSound |= body.starts_with("\x01vorbis");
            if (isFound || !body.starts_with("\x80theora"))
                continue;
            isFound = true;
            ogg_stream_init(&packets, ogg_page_serialno(&page));
        }
        if (!isFound)
            throw std::runtime_error("it is missing, or no Ogg Theora");
        pages.Rewind();
        for (int header = 0; header < 3; ++header)
        {
            ogg_packet packet;
            if (!NextPacket(packet) || th_decode_headerin(&info, &comment, &setup, &packet) <= 0)
                throw std::runtime_error("it is damaged");
        }
    }

    void MeasureLength()
    {
        constexpr std::streamoff LastPages = 1 << 18; // bytes in which each stream has one
        ogg_int64_t last = 0;
        pages.SeekBeforeEnd(LastPages);
        for (ogg_page page; pages.Next(page);)
            if (ogg_page_serialno(&page) == packets.serialno)
                last = std::max(last, ogg_page_granulepos(&page));
        seconds = static_cast<float>(th_granule_time(decoder, last));

        pages.Rewind();
        ogg_stream_reset(&packets);
        ogg_packet header;
        for (int i = 0; i < 3; ++i)
            NextPacket(header);
    }

    Pages pages;
    ogg_stream_state packets{};
    th_info info;
    th_comment comment;
    th_dec_ctx* decoder = nullptr;
    float seconds = 0;
    float shownUntil = 0;
    bool hasSound = false;
};

VideoReader::VideoReader(const std::filesystem::path& file) : _stream(std::make_unique<Stream>(file)) {}

VideoReader::~VideoReader() = default;

Vector2 VideoReader::GetSize() const
{
    return {_stream->info.pic_width, _stream->info.pic_height};
}

float VideoReader::GetSeconds() const
{
    return _stream->seconds;
}

bool VideoReader::HasSound() const
{
    return _stream->hasSound;
}

std::shared_ptr<Bitmap> VideoReader::ReadAt(float seconds)
{
    Stream& stream = *_stream;
    bool isNew = false;
    for (ogg_packet packet; seconds >= stream.shownUntil && stream.NextPacket(packet);)
    {
        // Each picture builds on the one before, so none can be left out.
        ogg_int64_t place = 0;
        isNew |= th_decode_packetin(stream.decoder, &packet, &place) == 0;
        stream.shownUntil = static_cast<float>(th_granule_time(stream.decoder, place));
    }
    if (!isNew)
        return {};
    th_ycbcr_buffer planes;
    th_decode_ycbcr_out(stream.decoder, planes);
    return std::make_shared<Bitmap>(ToBitmap(planes, stream.info));
}
