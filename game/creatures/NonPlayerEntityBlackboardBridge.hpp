// Tells a creature's behaviour tree its numbers, from its row of the balance: one tree serves a whole family.
#pragma once

#include "game/creatures/NonPlayerEntity.hpp"

class NonPlayerEntityBlackboardBridge : public Component
{
public:
    void Construct(NonPlayerEntity& creature, BehaviourTree& behaviours);

protected:
    void Start() override;

private:
    NonPlayerEntity* _creature = nullptr;
    BehaviourTree* _behaviours = nullptr;
};
