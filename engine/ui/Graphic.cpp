#include "engine/ui/Graphic.hpp"

#include "engine/base/Fields.hpp"

void Graphic::Describe(Fields<Graphic>& fields)
{
    fields.Add<&Graphic::_colour>("colour");
    fields.Add<&Graphic::_isTouchTarget>("touchTarget");
    fields.Add<&Graphic::_isMaskable>("maskable");
    fields.Add<&Graphic::_keepsColour>("keepsColour");
}

void Graphic::SetColour(const Colour& colour)
{
    if (_colour == colour)
        return;
    _colour = colour;
    MarkVerticesDirty();
}

void Graphic::SetMaterial(const Material* material)
{
    _material = material;
    _isChanged = true;
}

bool Graphic::Fill(TexturePoint white, float fineness, int pictures)
{
    // Pictures serve for a while as a canvas in the world comes nearer.
    if (_isFilled && _pictures == pictures && fineness < _mesh.fineness * 1.25f && fineness > _mesh.fineness * 0.8f)
        return false;
    _isFilled = true;
    _pictures = pictures;
    _mesh.Clear();
    _mesh.white = white;
    _mesh.fineness = fineness;
    FillMesh(_mesh);
    _hasEffect = false;
    for (Component* component : GetObject().GetComponents())
        if (auto* const effect = component->IsRunning() ? component->GetClass().As<IMeshEffect>(*component) : nullptr)
        {
            effect->ChangeMesh(_mesh);
            _hasEffect = true;
        }
    return true;
}
