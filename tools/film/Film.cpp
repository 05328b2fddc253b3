#include "tools/film/Film.hpp"

#include <algorithm>
#include <memory>
#include <theora/theoraenc.h>

namespace
{
constexpr int PictureQuality = 30;     // of 63
constexpr int FilmNumber = 0x0D057F11; // the same in each run

// One of the three planes of a picture, each as large as a multiple of 16 asks for.
struct Plane
{
    int width, height;
    std::vector<unsigned char> values = std::vector<unsigned char>(static_cast<std::size_t>(width * height));

    unsigned char& At(int x, int y) { return values[static_cast<std::size_t>(y * width + x)]; }
};

int RoundUp(int size)
{
    return (size + 15) / 16 * 16;
}
unsigned char ToByte(float value)
{
    return static_cast<unsigned char>(std::clamp(value + 0.5f, 0.0f, 255.0f));
}
} // namespace

struct Film::Encoder
{
    Encoder(int width, int height)
        : planes{{RoundUp(width), RoundUp(height)},
                 {RoundUp(width) / 2, RoundUp(height) / 2},
                 {RoundUp(width) / 2, RoundUp(height) / 2}}
    {
        th_info info;
        th_info_init(&info);
        info.frame_width = static_cast<ogg_uint32_t>(planes[0].width);
        info.frame_height = static_cast<ogg_uint32_t>(planes[0].height);
        info.pic_width = static_cast<ogg_uint32_t>(width);
        info.pic_height = static_cast<ogg_uint32_t>(height);
        info.fps_numerator = PicturesPerSecond;
        info.fps_denominator = 1;
        info.colorspace = TH_CS_ITU_REC_470BG;
        info.pixel_fmt = TH_PF_420;
        info.quality = PictureQuality;
        info.keyframe_granule_shift = 6;
        context = th_encode_alloc(&info);
        th_info_clear(&info);

        ogg_stream_init(&stream, FilmNumber);
        th_comment comment;
        th_comment_init(&comment);
        ogg_packet packet;
        for (bool isFirst = true; th_encode_flushheader(context, &comment, &packet) > 0; isFirst = false)
        {
            ogg_stream_packetin(&stream, &packet);
            if (isFirst) // which has a page of its own
                Flush(true);
        }
        Flush(true);
        th_comment_clear(&comment);
    }
    ~Encoder()
    {
        th_encode_free(context);
        ogg_stream_clear(&stream);
    }

    void Add(const Bitmap& picture)
    {
        for (int y = 0; y < planes[0].height; ++y)
            for (int x = 0; x < planes[0].width; ++x)
            {
                const ByteColour pixel = picture.At(std::min(x, picture.width - 1), std::min(y, picture.height - 1));
                const auto red = static_cast<float>(pixel.r), green = static_cast<float>(pixel.g),
                           blue = static_cast<float>(pixel.b);
                planes[0].At(x, y) = ToByte(16 + 0.257f * red + 0.504f * green + 0.098f * blue);
                if (x % 2 || y % 2)
                    continue;
                planes[1].At(x / 2, y / 2) = ToByte(128 - 0.148f * red - 0.291f * green + 0.439f * blue);
                planes[2].At(x / 2, y / 2) = ToByte(128 + 0.439f * red - 0.368f * green - 0.071f * blue);
            }
        th_ycbcr_buffer buffer;
        std::transform(std::begin(planes), std::end(planes), buffer, [](Plane& plane) {
            return th_img_plane{plane.width, plane.height, plane.width, plane.values.data()};
        });
        th_encode_ycbcr_in(context, buffer);
    }

    void TakePackets(bool isLast)
    {
        for (ogg_packet packet; th_encode_packetout(context, isLast, &packet) > 0;)
        {
            ogg_stream_packetin(&stream, &packet);
            Flush(false);
        }
    }

    void Flush(bool isHeader)
    {
        for (ogg_page page; ogg_stream_flush(&stream, &page);)
        {
            std::string bytes(reinterpret_cast<const char*>(page.header), static_cast<std::size_t>(page.header_len));
            bytes.append(reinterpret_cast<const char*>(page.body), static_cast<std::size_t>(page.body_len));
            pages.push_back({std::move(bytes), th_granule_time(context, ogg_page_granulepos(&page)), isHeader});
        }
    }

    Plane planes[3];
    th_enc_ctx* context = nullptr;
    ogg_stream_state stream;
    std::vector<OggPage> pages;
};

Film::Film(int width, int height) : _encoder(std::make_unique<Encoder>(width, height)) {}

Film::~Film() = default;

// The encoder is told of the last picture as it is taken out: each waits for the next one.
void Film::Add(const Bitmap& picture)
{
    if (_count++ > 0)
        _encoder->TakePackets(false);
    _encoder->Add(picture);
}

void Film::Write(const std::filesystem::path& path, std::span<const Wave> sound)
{
    _encoder->TakePackets(true);
    std::vector<OggPage> pages = std::move(_encoder->pages);
    if (!sound.empty())
    {
        // What each stream is comes first, then the rest of their headers, then all by time.
        const std::vector<OggPage> heard = EncodeSound(sound);
        pages.insert(pages.begin() + 1, heard.front());
        pages.insert(pages.end(), heard.begin() + 1, heard.end());
        std::stable_sort(pages.begin() + 2, pages.end(), [](const OggPage& a, const OggPage& b) {
            return a.isHeader != b.isHeader ? a.isHeader : !a.isHeader && a.seconds < b.seconds;
        });
    }
    WriteOgg(path, pages);
}
