// Arenas and caves: a fight against the clock.
#pragma once

class CountdownTimer;

struct BossLevelStartedEvent
{
    CountdownTimer& levelCountdownTimer;
    int timerFinishingAnimationTriggerSecond; // seconds left when it begins to hurry
};
struct BossLevelFinishedEvent
{
};
struct PredatorCaveStartedEvent
{
    CountdownTimer& levelCountdownTimer;
    int timerFinishingAnimationTriggerSecond;
};
