// What testers' tools ask of the game. In the players' program nobody does.
#pragma once

struct SetTrailhandInvulnerabilityEvent
{
    bool isInvulnerable;
};

// The hero rides through walls, and five times as fast.
struct ToggleNoClipEvent
{
    bool isEnabled;
};

// Read by whoever plays something that a tester does not want to see for the hundredth time.
struct CheatState
{
    bool shouldSpeedUpAnimations = false; // camera flights, dialogs
};
