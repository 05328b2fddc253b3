// A state that lasts as long as anyone has a reason for it: paused time, blocked input, a hidden HUD, muted sound. Each
// reason is a token that lets go by itself, so none is ever left behind.
//
//     Reasons inputBlocks;
//     _block = inputBlocks.Hold("the map opens");      // until _block is destroyed, released or given another
//     inputBlocks.changed.Listen(*this, [](bool isHeld) { … });
#pragma once

#include "engine/base/Signal.hpp"

#include <string>

class Reasons : public Owner
{
public:
    class Token
    {
    public:
        Token() = default;
        Token(Token&& other) noexcept
            : _reasons(std::exchange(other._reasons, nullptr)), _number(other._number), _life(other._life)
        {}
        // The new reason counts before the old one goes, so that the state does not flicker.
        Token& operator=(Token other) noexcept
        {
            std::swap(_reasons, other._reasons);
            std::swap(_number, other._number);
            std::swap(_life, other._life);
            return *this;
        }
        ~Token() { Release(); }

        void Release();
        explicit operator bool() const { return _reasons != nullptr; }

    private:
        friend class Reasons;
        Reasons* _reasons = nullptr;
        std::uint64_t _number = 0;
        LifeRef _life; // tokens may outlive the state they held
    };

    // The text is for people who ask why nothing moves.
    [[nodiscard]] Token Hold(std::string why);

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
    std::vector<Reason> _held;
    std::uint64_t _given = 0;
};
