// A picture for everything eaten or drunk that still works.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"

class Templates;

class ItemEffectsDisplay : public Component
{
public:
    static void Enter(ComponentTypes& types);
    void Construct(EventManager& events, Templates& templates);

protected:
    void Awake() override;

private:
    void OnApplied(const ItemEffectsAppliedEvent& event);

    EventManager* _events = nullptr;
    Templates* _templates = nullptr;
};

class ItemEffect : public Component
{
public:
    static void Enter(ComponentTypes& types);
    void Setup(ItemId itemId, CountdownTimer& timer);

private:
    void OnOver() { GetObject().Destroy(); }
};
