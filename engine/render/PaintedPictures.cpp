/*
 * Keeps painted pictures in one file of records, each a sealed Head followed by pixels packed with
 * zstd. The constructor starts ReadHeads in the background, which indexes the whole records and
 * cuts off the rest. FindNearest and Keep wait for that before they touch the index, and from then
 * on _mutex guards it. Keep reserves its place in the file under the lock, writes without it, and
 * enters the record only once it is written, so a lookup never meets a half-written one.
 */
#include "engine/render/PaintedPictures.hpp"

#include "engine/base/Hash.hpp"
#include "engine/base/Log.hpp"
#include "engine/render/AtlasPages.hpp"

#include <fcntl.h>
#include <unistd.h>
#include <zstd.h>

#include <cstring>

namespace
{
// Another number whenever drawings are painted differently.
constexpr std::uint64_t PaintersVersion = 1;
// A file that has grown beyond this, with pictures for screens long gone, begins anew.
constexpr std::int64_t LargestFile = 96 << 20;
constexpr int QuickestPacking = 1;

bool ReadAt(int file, void* to, std::size_t size, std::int64_t at)
{
    // pread leaves the file's position alone, so several threads can read at once. A short read
    // counts as a failure.
    return ::pread(file, to, size, at) == static_cast<ssize_t>(size);
}

std::size_t SizeOf(const Bitmap& bitmap)
{
    return bitmap.pixels.size() * sizeof(ByteColour);
}
} // namespace

// Stands before each picture's packed pixels.
struct PaintedPictures::Head
{
    std::uint64_t drawing = 0;
    Rect box;
    float fineness = 0;
    std::int32_t width = 0, height = 0;
    std::uint32_t packedSize = 0;
    std::uint32_t unused = 0;
    std::uint64_t seal = 0; // of all above

    std::int64_t GetLength() const { return static_cast<std::int64_t>(sizeof(Head) + packedSize); }
    std::uint64_t MakeSeal() const
    {
        // Covers the bytes before the seal. As the version is added, raising it makes every older
        // head fail, and ReadHeads then empties the file.
        return HashOf({reinterpret_cast<const char*>(this), offsetof(Head, seal)}) + PaintersVersion;
    }
    bool IsWhole() const
    {
        // Read allocates a bitmap of this size, hence the limits. The 2 is for the clear rim of
        // one pixel on either side.
        return seal == MakeSeal() && width > 0 && height > 0 && width <= AtlasPages::LargestPicture + 2 &&
               height <= AtlasPages::LargestPicture + 2;
    }
};

PaintedPictures::PaintedPictures(std::filesystem::path file)
{
    if (!file.empty())
        _file = ::open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    // _reading stays invalid here, which is why the other methods check _file before they wait.
    if (_file < 0)
        return;
    _reading = std::async(std::launch::async, [this] { ReadHeads(); });
}

PaintedPictures::~PaintedPictures()
{
    // The reading thread uses _file and the index, so it must end before the file is closed.
    if (_reading.valid())
        _reading.wait();
    if (_file >= 0)
        ::close(_file);
}

void PaintedPictures::ReadHeads()
{
    const std::int64_t end = ::lseek(_file, 0, SEEK_END);
    ::posix_fadvise(_file, 0, end, POSIX_FADV_WILLNEED);
    Head head;
    // The first record that is damaged or cut short ends the loop, since the place of the next
    // depends on its length. In a file that is too large, the loop never starts and _size stays 0,
    // so everything is cut off below.
    while (end <= LargestFile && ReadAt(_file, &head, sizeof head, _size) && head.IsWhole() &&
           _size + head.GetLength() <= end)
    {
        Enter(head, _size);
        _size += head.GetLength();
    }
    // The next record then follows the last whole one. If cutting fails, what was indexed can
    // still be read, but Keep adds nothing.
    _isWritable = ::ftruncate(_file, _size) == 0;
}

// A later one replaces what turned out to be damaged.
void PaintedPictures::Enter(const Head& head, std::int64_t at)
{
    std::vector<Entry>& entries = _entries[head.drawing];
    // Only the index forgets the older record; its bytes stay in the file.
    std::erase_if(entries, [&](const Entry& entry) { return entry.fineness == head.fineness; });
    entries.push_back({head.fineness, at});
}

std::optional<PaintedPicture> PaintedPictures::FindNearest(std::uint64_t drawing, float fineness)
{
    if (_file < 0)
        return std::nullopt;
    _reading.wait();
    std::int64_t at = 0;
    {
        const std::lock_guard lock(_mutex);
        const auto entries = _entries.find(drawing);
        if (entries == _entries.end())
            return std::nullopt;
        // Pairs compare the flag first, so fine enough comes before too coarse. For a wanted 100,
        // entries of 50, 80, 120 and 200 give 120; with only 50 and 80, the negated fineness makes
        // it 80.
        const auto rank = [&](const Entry& entry) {
            const bool isCoarse = entry.fineness < fineness;
            return std::pair(isCoarse, isCoarse ? -entry.fineness : entry.fineness);
        };
        at = std::ranges::min_element(entries->second, {}, rank)->at;
    }
    // Read without the lock: records are not moved or overwritten once entered, so the place stays
    // valid.
    return Read(at);
}

std::optional<PaintedPicture> PaintedPictures::Read(std::int64_t at) const
{
    Head head;
    if (!ReadAt(_file, &head, sizeof head, at) || !head.IsWhole())
        return std::nullopt;
    std::vector<char> packed(head.packedSize);
    if (!ReadAt(_file, packed.data(), packed.size(), at + static_cast<std::int64_t>(sizeof head)))
        return std::nullopt;
    const auto bitmap = std::make_shared<Bitmap>(head.width, head.height);
    const std::size_t size = SizeOf(*bitmap);
    // Error codes differ from the size too, and a mismatch with the checksum that Keep adds is
    // such an error.
    if (ZSTD_decompress(bitmap->pixels.data(), size, packed.data(), packed.size()) != size)
        return std::nullopt;
    return PaintedPicture{bitmap, head.box, head.fineness};
}

void PaintedPictures::Keep(std::uint64_t drawing, const PaintedPicture& picture)
{
    if (_file < 0)
        return;
    _reading.wait();
    const std::size_t size = SizeOf(*picture.bitmap);
    // Room for the worst case, with the pixels packed right behind the head, so that one write
    // stores both.
    std::vector<char> record(sizeof(Head) + ZSTD_compressBound(size));
    const std::unique_ptr<ZSTD_CCtx, std::size_t (*)(ZSTD_CCtx*)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, QuickestPacking);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
    const std::size_t packedSize = ZSTD_compress2(packer.get(), record.data() + sizeof(Head),
                                                  record.size() - sizeof(Head), picture.bitmap->pixels.data(), size);
    if (ZSTD_isError(packedSize))
        return;
    Head head{drawing,
              picture.box,
              picture.fineness,
              picture.bitmap->width,
              picture.bitmap->height,
              static_cast<std::uint32_t>(packedSize),
              0};
    head.seal = head.MakeSeal();
    std::memcpy(record.data(), &head, sizeof head);

    std::int64_t at = 0;
    {
        const std::lock_guard lock(_mutex);
        if (!_isWritable)
            return;
        // Each caller gets a range of its own, so several can write at the same time.
        at = std::exchange(_size, _size + head.GetLength());
    }
    // Whoever shows a picture meanwhile does not wait for the disk.
    const ssize_t written = ::pwrite(_file, record.data(), static_cast<std::size_t>(head.GetLength()), at);
    const bool isWritten = written == head.GetLength();
    // errno is read before other calls can change it. A write that is merely short sets none and
    // is reported as a full disk.
    const std::string error = isWritten ? "" : std::strerror(written < 0 ? errno : ENOSPC);
    const std::lock_guard lock(_mutex);
    if (isWritten)
        return Enter(head, at);
    // The failed record leaves a gap at which the next start stops reading, so anything written
    // behind it would be lost.
    _isWritable = false;
    Log::Info("Painted pictures are not kept any more: {}", error);
}
