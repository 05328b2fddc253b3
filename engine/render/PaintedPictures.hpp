// What earlier runs have painted, in one file: a drawing is painted once on this device, not at every start. Whatever
// is wrong with the file (damaged, cut off, no room left, a folder that cannot be written) costs time, never a picture.
//
// Any thread may ask.
#pragma once

#include "engine/render/Bitmap.hpp"

#include <filesystem>
#include <future>
#include <memory>
#include <mutex>
#include <optional>
#include <unordered_map>
#include <vector>

// A drawing as its painter hands it over.
struct PaintedPicture
{
    std::shared_ptr<const Bitmap> bitmap; // with a clear rim of one pixel, as the atlas pages want it
    Rect box;                             // in world units, around the pivot
    float fineness = 0;                   // pixels for a world unit
};

class PaintedPictures
{
public:
    // Without a file, nothing is kept.
    explicit PaintedPictures(std::filesystem::path file = {});
    PaintedPictures(const PaintedPictures&) = delete;
    PaintedPictures& operator=(const PaintedPictures&) = delete;
    ~PaintedPictures();

    // The one that comes closest: the coarsest that is fine enough, or else the finest. The drawing is named by the
    // hash of its text.
    std::optional<PaintedPicture> FindNearest(std::uint64_t drawing, float fineness);

    void Keep(std::uint64_t drawing, const PaintedPicture& picture);

private:
    struct Head;
    struct Entry
    {
        float fineness;
        std::int64_t at; // in the file
    };

    void ReadHeads();
    void Enter(const Head& head, std::int64_t at);
    std::optional<PaintedPicture> Read(std::int64_t at) const;

    int _file = -1;
    std::int64_t _size = 0; // of what is whole
    bool _isWritable = false;
    std::unordered_map<std::uint64_t, std::vector<Entry>> _entries;
    std::mutex _mutex;
    std::shared_future<void> _reading; // the heads, while the program starts
};
