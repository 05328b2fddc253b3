#include "engine/render/PictureCamera.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/Picture.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

PictureCamera::PictureCamera() = default;
PictureCamera::~PictureCamera() = default;

void PictureCamera::Describe(Fields<PictureCamera>& fields)
{
    fields.Add<&PictureCamera::height>("height", AtLeast(0.1));
    fields.Add<&PictureCamera::resolution>("resolution");
    fields.Add<&PictureCamera::background>("background");
}

Picture& PictureCamera::GetPicture()
{
    if (!_picture)
    {
        const Vector2 size = glm::max(resolution, Vector2(1));
        _picture = std::make_unique<Picture>(static_cast<int>(size.x), static_cast<int>(size.y));
    }
    return *_picture;
}

void PictureCamera::Film()
{
    Picture& picture = GetPicture();
    const Vector2 pixels(picture.GetWidth(), picture.GetHeight());
    const float pixelsPerUnit = pixels.y / height;
    const Rect shown = Rect::Around(GetObject().GetPosition(), pixels / pixelsPerUnit);
    DrawList list;
    _view->AddSeen(list, shown, pixelsPerUnit);
    _renderer->BeginOn(picture, background);
    _renderer->Draw(list, shown);
}
