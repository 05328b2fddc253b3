// Cover that heavy blows break, one piece after the other. Once only rubble is left, one rides and shoots over it.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/render/SpriteName.hpp"
#include "engine/scene/GameObject.hpp"

class Feedbacks;

class BrittleCover : public Component
{
public:
    static void Describe(Fields<BrittleCover>& fields);

    void Break();

private:
    Needed<Feedbacks> _feedbacks;
    std::vector<SpriteName> _looks; // after each blow
    SpriteName _rubble;             // after one more; without it the last look stands for good
    NameIn<Feedbacks> _blow;
    std::size_t _blows = 0;
};
