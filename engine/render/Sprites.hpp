// All drawings by their addresses. An address is a file's name without ".svg" ("cow-head"), or an entry of
// addresses.json, which may exchange colours so that many coats need one drawing:
//
//     "Hat3": "hat3.svg",
//     "Cow2-body": { "file": "cow-body.svg", "colours": { "FFF5DC": "E3BA7C" } },
//     "Frame": { "file": "frame.svg", "rims": [24, 24, 24, 24] }        // left, bottom, right, top, in SVG units
//
// What is missing or broken is shown as a chequered box, and said in the log.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/platform/FilesAhead.hpp"
#include "engine/render/Painters.hpp"
#include "engine/render/Sprite.hpp"

#include <set>
#include <string_view>
#include <unordered_map>

class Sprites
{
public:
    // `painted` is a file in which painted pictures are kept for the next start.
    Sprites(AtlasPages& pages, std::string folder, const std::filesystem::path& painted = {});
    ~Sprites();

    // Reads all drawings on another thread, so that Find finds their texts in memory.
    void ReadAhead();
    // Never moves, and lives as long as this does.
    Sprite& Find(std::string_view address);
    bool Has(std::string_view address) const;

    // Lets the painters begin with a sprite that will be shown soon at this scale, so that its first frame need not
    // wait for it.
    void Prepare(Sprite& sprite, float scale = 1) { sprite.Prepare(_usualFineness * scale); }
    // Waits until the painters are done with it; throws if it cannot be painted. For another thread.
    std::function<void()> GetPainting(const Sprite& sprite);
    // For as long as somebody has this, ForgetUnused leaves the sprite its pictures.
    std::shared_ptr<Sprite> Keep(Sprite& sprite) const;
    // The fineness that Prepare assumes: the camera's.
    void SetUsualFineness(float fineness) { _usualFineness = fineness; }

    // So many pixels of new pictures are taken in each frame: sending them to the graphics card is slow.
    static constexpr int PixelsAtOnce = 1 << 18;
    // Once a frame: takes in what the painters have finished. With `waits`, all of it.
    void Collect(bool waits = false);
    // The same for this one alone. Gives the number of pixels of its latest picture.
    int Collect(Sprite& sprite);

    // While somebody holds this, sprites without a picture are left out instead of being painted at once: for a cover
    // that opens once HasGaps is false.
    Hold LeaveGaps();
    bool HasGaps();

    // Frees the pictures that were not shown since this was last called: when a level has ended.
    void ForgetUnused();

    // Changes when pictures have moved or gone: lists kept from before then are to be filled anew.
    int GetRevision() const { return _revision; }
    // Changes also when new pictures have come: whoever shows a coarse one, or none, can look again.
    int GetNews() const { return _news; }

private:
    friend class Sprite;
    struct Address
    {
        std::string file;
        std::vector<std::pair<std::string, std::string>> colours;
        Rect rims;
    };
    struct Hash : std::hash<std::string_view>
    {
        using is_transparent = void;
    };
    template <class T>
    using ByName = std::unordered_map<std::string, T, Hash, std::equal_to<>>;

    void ReadAddresses();
    std::unique_ptr<Sprite> Read(std::string_view name);
    static PaintedPicture Draw(std::string svg, float fineness);
    static float FindFineness(const Sprite& sprite, float wanted);
    void Order(Sprite& sprite, float fineness);
    int TakeComing(Sprite& sprite); // gives the number of its pixels
    void TakeIn(Sprite& sprite, const PaintedPicture& painted);
    void PaintAtOnce(Sprite& sprite, float wanted);
    void Choose(Sprite& sprite, float fineness);

    AtlasPages& _pages;
    std::string _folder;
    ByName<Address> _addresses;
    std::set<std::string, std::less<>> _drawings; // the names of the files
    FilesAhead _files;
    ByName<std::unique_ptr<Sprite>> _sprites;
    std::vector<Sprite*> _ordered;
    std::vector<Sprite*> _gaps; // what was left out
    int _gapHolds = 0;
    float _usualFineness = 64;
    int _revision = 0, _news = 0;
    PaintedPictures _painted;
    Painters _painters; // the last member: it ends before what it works on
};
