// The base of what is drawn in the world: sprites, ground, ropes, particles, texts. Its place in the drawing order is
// kept by the WorldView, which also leaves out what the camera does not see.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Component.hpp"

// Ground is the land and its roads, Flat what lies on it (shadows, decals), Things all that stands, Air birds, smoke
// and ropes in flight, Signs bars and marks that must be seen. Each lies over the one before it; within Things, whoever
// stands farther up the screen is behind.
DEFINE_ENUM(DrawLayer, Ground, Flat, Things, Air, Signs);

class WorldGraphic : public Component
{
public:
    using Base = WorldGraphic;

    static void Describe(Fields<WorldGraphic>& fields);

    // What it may cover, in the world. It is drawn only if the camera sees some of that.
    virtual Rect GetBounds() const = 0;
    // In world units. `pixelsPerUnit` tells how finely it is seen.
    virtual void Draw(DrawList& list, float pixelsPerUnit) = 0;
    // The camera has come near: time to have its pictures painted.
    virtual void Prepare() {}

    DrawLayer GetLayer() const { return layer; }
    void SetLayer(DrawLayer itsLayer);
    int GetOrder() const { return order; }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnParentChanged() override;

    WorldView& GetView() const { return *_view; }
    // For thousands of moving things: all it draws lies within this distance of its object's place, in the object's own
    // units. The view then need not ask for its bounds.
    void SetReach(float reach);
    // For thousands of sprites, while it runs: the view draws this one by itself, and calls Draw only if it is null.
    void ShowSprite(Sprite* sprite, ByteColour colour, ByteColour effect);

    // For what draws many things that stand on their own, such as the trees of a wood: the place of one at that height.
    static std::uint64_t OrderAt(float height);
    // For what draws in two layers: a figure and the shadow beneath it.
    static std::uint64_t OrderOf(DrawLayer layer) { return static_cast<std::uint64_t>(layer) << 56; }

    DrawLayer layer = DrawLayer::Things;
    int order = 0;  // within its DrawGroup or, without one, among what stands at the same height. From -128 to 127
    float feet = 0; // where it touches the ground, above its own place. Only without a DrawGroup

private:
    friend class WorldView;

    void FindOrder();

    Needed<WorldView> _view;
    float _reach = -1;      // unknown
    std::size_t _place = 0; // in the view's list
};
