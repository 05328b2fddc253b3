// A part of the lucky wheel with one prize on it (`spin-cell`). Money is gold, things are red, plans are teal.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/Rewards.hpp"

class RewardCell;
class UiStates;

class SpinCell : public Component
{
public:
    static void Describe(Fields<SpinCell>& fields);

    void Show(const RewardCollection& prize);

private:
    Ref<RewardCell> _reward;
    Ref<UiStates> _kind;
};
