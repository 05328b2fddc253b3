#include "engine/render/SeeThrough.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void SeeThrough::Describe(Fields<SeeThrough>& fields)
{
    fields.Add<&SeeThrough::pale>("pale");
}

void SeeThrough::Awake()
{
    _sprite = &GetObject().Get<SpriteRenderer>();
}

void SeeThrough::Update()
{
    constexpr float Pace = 4; // of its opacity in a second
    const Affine& place = GetObject().GetAffine();
    const Rect box = _sprite->GetSpriteBox();
    const Vector2 size = glm::abs(place.x + place.y);
    const bool isHiding = _view->IsHidingSomebody(place.at, {box.min * size, box.max * size});
    const float step = Pace * _clocks->GetDelta();
    const float opacity = _sprite->GetColour().a;
    _sprite->SetOpacity(opacity + std::clamp((isHiding ? pale : 1) - opacity, -step, step));
}
