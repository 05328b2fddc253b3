// Whatever is seen of the user interface. It fills a mesh when something about it has changed; moving, fading and
// clipping it need no new one.
#pragma once

#include "engine/ui/UiMesh.hpp"
#include "engine/ui/UiPart.hpp"

class Material;

class Graphic : public UiPart
{
public:
    using Base = Graphic;
    static void Describe(Fields<Graphic>& fields);

    const Colour& GetColour() const { return _colour; }
    void SetColour(const Colour& colour);
    void SetAlpha(float alpha) { SetColour(_colour.WithOpacity(alpha)); }

    // Nothing for what is drawn from the atlas pages. The material outlives its use here.
    const Material* GetMaterial() const { return _material; }
    void SetMaterial(const Material* material);

    // Touches land on it, or go through to what is below.
    bool IsTouchTarget() const { return _isTouchTarget; }
    void SetTouchTarget(bool isTouchTarget) { _isTouchTarget = isTouchTarget; }
    virtual bool IsHit(Vector2 worldPoint) const { return GetRectTransform().Contains(worldPoint); }

    // A box of its own space behind which nothing shows; empty if it has none.
    virtual Rect GetSolidBox() const { return {}; }

    // The masks above it cut it off.
    bool IsMaskable() const { return _isMaskable; }

    // Groups around it do not grey or tint it.
    bool KeepsColour() const { return _keepsColour; }

    // Its mesh is filled anew before it is next drawn.
    void MarkVerticesDirty()
    {
        _isFilled = false;
        _isChanged = true;
    }

protected:
    void OnResized() override { MarkVerticesDirty(); }

    virtual void FillMesh(UiMesh& mesh) = 0;

    Colour _colour;
    bool _isTouchTarget = true;

private:
    friend class CanvasDrawing;
    // Says whether the mesh is another than before. `pictures` changes when some of them have moved.
    bool Fill(TexturePoint white, float fineness, int pictures);

    const Material* _material = nullptr;
    bool _isMaskable = true;
    bool _keepsColour = false;
    bool _isFilled = false;  // its mesh is as it should be
    bool _isChanged = false; // since it was last drawn
    bool _hasEffect = false; // which may have bent its mesh
    int _pictures = 0;
    UiMesh _mesh;
};
