// Keeps the PolygonCollider on its object in the shape of the Line beside it: a ring as thick as it is drawn, or all
// that the line goes around.
#pragma once

#include "engine/scene/Component.hpp"

class LineCollider : public Component
{
public:
    static void Describe(Fields<LineCollider>& fields);

protected:
    void Awake() override { Shape(); }
    void Update() override { Shape(); }

private:
    void Shape();

    bool _isFilled = false;
};
