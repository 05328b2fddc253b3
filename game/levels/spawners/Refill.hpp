// Keeps a place filled: with creatures, with something that grows, with chests. All of it comes at once; for what is
// gone, something new comes after a while, one at a time, and chance says what.
//
//     _refill.Begin(*this, {.kinds = {{"Coyote", 3}, {"Wolf", 1}}, .population = 4, .seconds = 60}, bring);
//     … _refill.Remove("Wolf");
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Needed.hpp"

class IRandom;

struct RefillKind
{
    std::string name;
    int weight = 1;
    int most = 0;                       // of that name at a time; 0: any number
    std::function<bool()> isThere = {}; // whether it may come yet
};

struct RefillPlan
{
    std::vector<RefillKind> kinds{};
    int population = 1; // of all of them
    double seconds = 0; // between two, in real time
};

class Refill
{
public:
    // Brings one of the kinds, by its number. False if it could not.
    using Bring = std::function<bool(std::size_t kind, bool isAnimated)>;

    // It ends with the owner.
    void Begin(const Owner& owner, RefillPlan plan, Bring bring);
    // One of that name is gone.
    void Remove(std::string_view name);
    // The phone had the game put away for so long, and nothing came meanwhile. It comes with the next frame.
    void MakeUpFor(double seconds);

private:
    void BringOne(bool isAnimated);
    bool CanCome(const RefillKind& kind) const;
    void GoOn();

    const Owner* _owner = nullptr;
    Needed<DelayedCalls> _calls;
    Needed<IRandom> _random;
    RefillPlan _plan;
    Bring _bring;
    std::vector<std::string> _present;
    DelayedCall _next;
};
