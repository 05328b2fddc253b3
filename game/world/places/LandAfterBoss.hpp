// What a land looks like until the boss of some land is beaten, and what it looks like from then on: the lake comes
// back. The fight is elsewhere, so nobody sees it change.
#pragma once

#include "engine/scene/Component.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class AdventureService;
class GameObject;

class LandAfterBoss : public Component
{
public:
    static void Describe(Fields<LandAfterBoss>& fields);

protected:
    void Awake() override;

private:
    Needed<const AdventureService> _adventure;
    BiomeId _boss = BiomeId::None;
    Ref<GameObject> _before, _after;
};
