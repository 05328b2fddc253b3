// A state that lasts as long as anyone has a reason for it: blocked input, muted sound, a hero on foot. Reasons may
// bring a value along: how fast time runs, how wide the view is.
//
//     Reasons<> blocks;
//     _block = blocks.Add("the map opens");           // a Hold: until it is destroyed, released or given another
//     blocks.changed.Listen(*this, [] { … });         // a reason came or went
//
//     Reasons<float> scales;
//     _slow = scales.Add("a duel", 0.3f);
//     time.SetScale(scales.GetLatest(1));             // 1 if nobody has a say
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/base/Signal.hpp"

#include <string>

class ReasonList : public Owner
{
public:
    bool IsHeld() const { return !_held.empty(); }
    // For people who ask why nothing moves, oldest first.
    std::vector<std::string> GetAll() const;

    // A reason came or went.
    Signal<> changed;

protected:
    std::uint64_t Enter(std::string why);
    Hold Keep(std::uint64_t number, std::function<void()> forget = {});

private:
    struct Reason
    {
        std::uint64_t number;
        std::string why;
    };
    std::vector<Reason> _held;
    std::uint64_t _given = 0;
};

template <class Value = void>
class Reasons : public ReasonList
{
public:
    Hold Add(std::string why, Value value)
    {
        const std::uint64_t number = Enter(std::move(why));
        _values.push_back({number, std::move(value)});
        changed.Notify();
        return Keep(number, [this, number] {
            std::erase_if(_values, [number](const auto& known) { return known.first == number; });
        });
    }
    Value GetLatest(Value otherwise) const { return _values.empty() ? otherwise : _values.back().second; }
    Value GetFirst(Value otherwise) const { return _values.empty() ? otherwise : _values.front().second; }

private:
    std::vector<std::pair<std::uint64_t, Value>> _values;
};

template <>
class Reasons<void> : public ReasonList
{
public:
    Hold Add(std::string why)
    {
        const std::uint64_t number = Enter(std::move(why));
        changed.Notify();
        return Keep(number);
    }
};
