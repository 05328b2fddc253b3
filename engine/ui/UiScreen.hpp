// The screen as the user interface sees it: its canvases, what they draw, and what a touch meets. Once a frame, after
// the game's logic:
//
//     screen.UpdateLayout();
//     renderer.Draw(screen.FillWorldList(camera.GetShown()), camera.GetShown());
//     renderer.Draw(screen.FillList(), screen.GetBox());
//
// It needs neither a window nor a renderer.
#pragma once

#include "engine/ui/CanvasDrawing.hpp"

class AtlasPages;
class Sprites;

class UiScreen
{
public:
    // In pixels, from the bottom left; canvases follow.
    void SetSize(Vector2 pixels);
    Vector2 GetSize() const { return _size; }
    Rect GetBox() const { return {{0, 0}, _size}; }

    // What no cut-out or round corner of the device covers; all of it unless said otherwise.
    void SetSafeArea(const std::optional<Rect>& pixels) { _safeArea = pixels; }
    Rect GetSafeArea() const { return _safeArea.value_or(GetBox()); }

    void UpdateLayout();
    DrawList& FillList();
    // The largest box of it through which nothing of the world is seen.
    Rect FindSolidBox() const { return _onScreen.FindSolidBox(); }
    // The canvases that stand in the world, as far as they lie in this box of it.
    DrawList& FillWorldList(const Rect& shown);
    // Those with an order below 0 are written on its ground: they go into the world's own list, at the order it is set
    // to, and nobody can touch them.
    void AddGround(const Rect& shown, DrawList& world);

    // What of an object on the screen is seen as soon as it is not transparent any more.
    std::vector<Ref<Graphic>> FindGraphics(const GameObject& object);
    // Fills one ahead of its first frame and gives the number of its corners. Sprites still to be painted are added to
    // the list, not waited for.
    std::size_t Prepare(Graphic& graphic, std::vector<Sprite*>& unpainted);

    // All objects that a touch on this pixel would meet, topmost first, as they were last drawn.
    std::vector<GameObject*> FindAt(Vector2 pixel);
    // Where a pixel lies in the world, as it was last drawn.
    Vector2 ToWorld(Vector2 pixel) const { return _shown.min + pixel / _size * _shown.GetSize(); }

    // For the parts of canvases: something was added, removed, switched or reordered.
    void MarkOrderDirty() { _isOrderDirty = true; }
    void AddCanvas(Canvas& canvas);
    void RemoveCanvas(Canvas& canvas);

private:
    void Collect();

    Needed<AtlasPages> _pages;
    Needed<Sprites> _sprites;
    int _pictureRevision = 0, _pictureNews = 0;

    Vector2 _size{1280, 720};
    std::optional<Rect> _safeArea;
    Rect _shown{{0, 0}, {1280, 720}}; // of the world

    std::vector<Canvas*> _canvases;
    bool _isOrderDirty = true;
    CanvasDrawing _onScreen, _inWorld, _onGround;
};
