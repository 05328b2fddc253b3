// Whoever carries this bends the grass that he rides through, and birds fly up before him.
#pragma once

#include "engine/scene/Component.hpp"

class WorldView;

class Stirrer : public Component
{
public:
    float radius = 1;

    static void Describe(Fields<Stirrer>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Needed<WorldView> _view;
};
