// Shows what the player has brought home: one tame animal of each kind in the yard, the new one hopping in.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/contracts/Actors.hpp"

class CattleYardService;
class Config;
class EventManager;
class IRandom;
class Localization;
class NonPlayerEntityFactory;

class CattleYard : public Component
{
public:
    static void Describe(Fields<CattleYard>& fields);

protected:
    void Start() override;

private:
    void OnCattleCollected(const CattleCollectedEvent& event);
    void Add(NonPlayerEntityId kind, bool isAnimated);

    Needed<CattleYardService> _yards;
    Needed<NonPlayerEntityFactory> _factory;
    Needed<const Config> _config;
    Needed<EventManager> _events;
    Needed<const Localization> _texts;
    Needed<IRandom> _random;
    BiomeId _biome = BiomeId::None;
    std::vector<Vector2> _places; // from its object; taken in turns, others each time
    std::size_t _count = 0;
};
