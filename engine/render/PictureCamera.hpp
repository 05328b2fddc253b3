// A second look at the world, onto a picture of its own: a map, a mirror, a portrait. It films each frame while it is
// switched on; switched off, only when asked.
#pragma once

#include "engine/scene/Component.hpp"

class Picture;
class Renderer;
class WorldView;

class PictureCamera : public Component
{
public:
    PictureCamera();
    ~PictureCamera() override;

    float height = 10;            // world units from the bottom to the top
    Vector2 resolution{512, 512}; // pixels of the picture
    Colour background{0, 0, 0, 0};

    static void Describe(Fields<PictureCamera>& fields);

    // Stays the same one, and clear until something was filmed.
    Picture& GetPicture();
    void Film();

protected:
    void LateUpdate() override { Film(); }

private:
    Needed<WorldView> _view;
    Needed<Renderer> _renderer;
    std::unique_ptr<Picture> _picture;
};
