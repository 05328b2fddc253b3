// A state that lasts as long as anyone has a reason for it: blocked input, muted sound, a busy sign.
//
//     Reasons inputBlocks;
//     _block = inputBlocks.Add("the map opens");      // a Hold: until it is destroyed, released or given another
//     inputBlocks.changed.Listen(*this, [](bool isHeld) { … });
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/base/Signal.hpp"

#include <string>

class Reasons : public Owner
{
public:
    // The text is for people who ask why nothing moves.
    Hold Add(std::string why);

    bool IsHeld() const { return !_held.empty(); }
    // Oldest first.
    std::vector<std::string> GetAll() const;

    // Tells when the first reason comes and when the last one goes.
    Signal<bool> changed;

private:
    struct Reason
    {
        std::uint64_t number;
        std::string why;
    };
    void Remove(std::uint64_t number);

    std::vector<Reason> _held;
    std::uint64_t _given = 0;
};
