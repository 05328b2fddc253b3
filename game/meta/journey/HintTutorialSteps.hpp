// The first steps of a new player, in their order.
#pragma once

#include "game/contracts/ids/JourneyIds.hpp"

#include <algorithm>

inline constexpr HintTutorialStep HintTutorialStepsOrdered[] = {
    HintTutorialStep::CatchFirstCattle, HintTutorialStep::CatchMoreCattle, HintTutorialStep::Complete};

// -1 for None.
constexpr int GetTutorialStepOrderIndex(HintTutorialStep step)
{
    const auto found = std::ranges::find(HintTutorialStepsOrdered, step);
    return found == std::end(HintTutorialStepsOrdered) ? -1 : static_cast<int>(found - HintTutorialStepsOrdered);
}

// For a player who stands at `current`. At None, all are behind him.
constexpr bool IsStepCompleted(HintTutorialStep step, HintTutorialStep current)
{
    const int index = GetTutorialStepOrderIndex(step), there = GetTutorialStepOrderIndex(current);
    return index >= 0 && (there < 0 || index < there);
}
