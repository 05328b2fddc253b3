// One drawing of the game, as its SVG states it: 128 SVG units are 1 world unit, and 0,0 is the pivot. It is put on the
// atlas pages when it is first shown, as finely as it is seen.
#pragma once

#include "engine/render/AtlasPages.hpp"
#include "engine/render/PaintedPictures.hpp"
#include "engine/render/SpriteImage.hpp"

#include <future>
#include <memory>
#include <string>
#include <vector>

class Sprites;

class Sprite
{
public:
    static constexpr float SvgUnits = 128; // in a world unit

    const std::string& GetName() const { return _name; }
    // Its edges in world units around the pivot, y up.
    const Rect& GetBox() const { return _box; }
    // The widths of the left and bottom rim (min) and of the right and top one (max) that keep their size when the
    // sprite is stretched as a frame. World units.
    const Rect& GetRims() const { return _rims; }
    // It can be shown without being painted first.
    bool IsPainted() const { return !_images.empty(); }
    // The chequered box, in place of what is missing or broken.
    bool IsStandIn() const { return _isStandIn; }

    // The picture for a place where one world unit takes this many pixels. Without any picture yet, it is made at once,
    // coarsely if it is large; one that fits badly serves until a better one is ready. Valid until Sprites::Collect.
    const SpriteImage& Show(float fineness)
    {
        return fineness >= _from && fineness <= _upTo ? *_shown : Choose(fineness);
    }
    // For what nobody sees yet: whether there is a picture to show. If not, the painters begin with it.
    bool Prepare(float fineness);
    // Another picture of it is being painted.
    bool IsComing() const { return _coming.valid(); }

private:
    friend class Sprites;
    struct Image : SpriteImage
    {
        AtlasPlace place;
        float fineness = 0;
        bool isUsed = false; // since the last Sprites::ForgetUnused
    };

    const SpriteImage& Choose(float fineness);

    Sprites* _sprites = nullptr;
    std::string _name, _svg;
    std::uint64_t _drawing = 0; // the hash of its text
    Rect _box, _rims;
    std::vector<std::unique_ptr<Image>> _images;
    std::shared_future<PaintedPicture> _coming;
    std::uint64_t _comingNumber = 0; // among the painters' work

    Image _gap; // clear, in place of what comes later
    const Image* _shown = nullptr;
    float _from = 1, _upTo = 0; // the finenesses it serves
    bool _isStandIn = false;
    std::weak_ptr<Sprite> _kept; // see Sprites::Keep
};
