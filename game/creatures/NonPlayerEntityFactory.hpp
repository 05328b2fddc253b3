// Makes every creature of the levels, from the template that is called like its id.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/base/Owner.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

class Config;
class Feedbacks;
class GameObject;
class NonPlayerEntity;
class Templates;

class NonPlayerEntityFactory : public Owner
{
public:
    // Reads what fights need, while the screen is still covered.
    void Initialize();

    // `isAnimated`: in a puff of smoke. Throws if there is no such creature.
    NonPlayerEntity& Create(NonPlayerEntityId id, int level, Vector2 position, bool isAnimated,
                            GameObject* parent = nullptr);

private:
    Needed<Templates> _templates;
    Needed<const Config> _config;
    Needed<Feedbacks> _feedbacks;
};
