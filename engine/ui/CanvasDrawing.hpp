// The graphics of some canvases in the order they are drawn, kept as a draw list. Only what has changed is written
// anew; while nothing does, a frame only looks.
#pragma once

#include "engine/render/DrawList.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/GroupLook.hpp"

class Canvas;
class CanvasGroup;
class RectMask;

class CanvasDrawing
{
public:
    void Collect(std::span<Canvas* const> canvases);

    // The list for what lies in `view`, in world units (pixels on the screen), each of which takes so many pixels.
    DrawList& Update(const Rect& view, float pixelsPerUnit, TexturePoint white);
    // The largest box behind which nothing shows, as of the last update.
    Rect FindSolidBox() const;
    // Adds what the last Update drew to another list.
    void AddTo(DrawList& list) const;
    // Pictures on the atlas pages have moved, or finer ones have come.
    void Forget(bool isOnlyProvisional);

    // The graphics of an object and all below it that no mask hides.
    std::vector<Ref<Graphic>> FindWithin(const GameObject& object);
    // See UiScreen::Prepare.
    std::size_t Prepare(Graphic& graphic, TexturePoint white, std::vector<Sprite*>& unpainted);

    // Adds the objects that a touch at this point would meet, topmost first.
    void FindAt(Vector2 point, std::vector<GameObject*>& found);

private:
    struct Group
    {
        const CanvasGroup* group = nullptr;
        std::uint32_t parent = 0;
        GroupLook look;
    };
    struct Clip
    {
        const RectMask* mask = nullptr;
        std::uint32_t parent = 0;
        Rect box;
    };
    struct Item
    {
        Graphic* graphic = nullptr;
        const Canvas* canvas = nullptr;
        int order = 0;
        std::uint32_t group = 0, clip = 0;

        // As it is in the list.
        bool isShown = false;
        GroupLook look;
        Affine place;
        const Material* material = nullptr;
        std::uint32_t firstVertex = 0, vertexCount = 0;
    };
    // What holds for an object and all below it.
    struct Surroundings
    {
        const Canvas* canvas;
        int order;
        std::uint32_t group = 0, clip = 0;
    };

    void Visit(const GameObject& object, Surroundings around);
    void UpdateClips();
    bool IsInSight(const Item& item, float scale) const;
    bool UpdateItem(Item& item, float pixelsPerUnit, TexturePoint white);
    void Refill();
    void Add(const Item& item, DrawList& list) const;
    bool BlocksHits(std::uint32_t group) const;

    std::vector<Item> _items;
    std::vector<Group> _groups; // the first stands for none
    std::vector<Clip> _clips;   // the first is the view
    Rect _view;
    DrawList _list;
    int _pictures = 0;        // how often they have moved
    bool _isComplete = false; // the list shows everything as it was at the last update
};
