// The world as its active camera sees it: which part is shown, where a world place is on the screen, and the drawing of
// everything in view in its right order.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/base/Needed.hpp"
#include "engine/render/Daylight.hpp"
#include "engine/render/DrawList.hpp"
#include "engine/render/GroundShadow.hpp"

#include <span>
#include <vector>

class AtlasPages;
class Camera;
class Display;
class GameObject;
class Sprite;
class Stirrer;
class WorldGraphic;

class WorldView
{
public:
    // The part of the world that fills the screen. Changes once a frame, after LateUpdate.
    const Rect& GetShown() const { return _shown; }
    float GetPixelsPerUnit() const { return _pixelsPerUnit; }
    // What is being drawn right now: that part, or what another camera sees.
    const Rect& GetDrawn() const { return _drawn; }
    // Pixels from the bottom left.
    Vector2 ToScreen(Vector2 world) const { return (world - _shown.min) * _pixelsPerUnit; }
    Vector2 ToWorld(Vector2 screen) const { return _shown.min + screen / _pixelsPerUnit; }

    // How far the top of a plant there is moved to the side, for each unit of its height: by the wind, and by who rides
    // through.
    float FindLean(Vector2 at, double seconds) const;
    // Who bends the grass and scares the birds.
    std::span<const Stirrer* const> GetStirrers() const { return _stirrers; }

    // Whether a picture with its foot at that place, reaching so far around it, hides one of them.
    bool IsHidingSomebody(Vector2 at, const Rect& box) const;

    // Another number each time a GroundShape has come or gone.
    int GetGroundState() const { return _groundState; }

    void SetLight(const Daylight& light) { _light = light; }
    const Daylight& GetLight() const { return _light; }
    // The shadow that every figure throws.
    void SetShadow(GroundShadow shadow) { _shadow = std::move(shadow); }
    const GroundShadow& GetShadow() const { return _shadow; }

    // Moves the picture without moving the camera: a shake. Holds for one frame; several add up.
    void Push(Vector2 offset) { _push += offset; }
    // Lays a colour over the whole world for one frame.
    void Flash(const Colour& colour) { _flash = colour; }

    // Takes the camera's place for this frame.
    void Update();
    void Draw(DrawList& list);
    // The drawing order of texts on the ground: over its shadows, below all that stands on it.
    static std::uint64_t GetOrderOfWriting();
    // What another camera would see. Gives the number of graphics.
    std::size_t AddSeen(DrawList& list, const Rect& shown, float pixelsPerUnit);
    std::size_t CountDrawn() const { return _drawnCount; }

private:
    friend class Camera;
    friend class GroundShape;
    friend class Stirrer;
    friend class WorldGraphic;

    // What each frame asks of a graphic. It lies side by side in memory, since there may be thousands.
    struct Entry
    {
        WorldGraphic* graphic = nullptr;
        const GameObject* object = nullptr;
        float reach = -1; // see WorldGraphic::SetReach

        std::uint64_t order = 0;          // complete, unless it stands: then the height of its feet is added
        const GameObject* foot = nullptr; // from here: its own object or its outermost DrawGroup's
        float feet = 0;                   // this far above
        bool isStanding = false;

        bool isNear = false; // to what the camera sees
        ByteColour colour, effect;
        Sprite* sprite = nullptr; // see WorldGraphic::ShowSprite

        bool IsSeenIn(const Rect& area) const;
        std::uint64_t FindOrder() const;
    };

    void PrepareNear();

    Needed<Display> _display;
    Needed<AtlasPages> _pages;
    Camera* _camera = nullptr;
    std::vector<Camera*> _cameras; // the one switched on last is active
    std::vector<Entry> _graphics;
    std::size_t _turn = 0; // of those that are prepared in this frame
    std::vector<const Stirrer*> _stirrers;
    int _groundState = 0;
    Rect _shown{{-10, -5.625f}, {10, 5.625f}};
    Rect _drawn = _shown;
    float _pixelsPerUnit = 64;
    GroundShadow _shadow;
    Daylight _light;
    Vector2 _push{0};
    Colour _flash{1, 1, 1, 0}, _shownFlash = _flash;
    std::size_t _drawnCount = 0;
};
