// Keeping the player from acting: a level loads, a popup is open, the camera shows something. A kind of input works
// while nobody blocks it.
//
//     _block = BlockInput(events, InputType::Player, "the gate opens");      // until it is let go
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"

#include <string>

// Player: what the hero does. UI: buttons and lists. Editor: the keys that close popups. MultiTouch: more than one
// finger on buttons and lists. They can be joined.
enum class InputType
{
    Player = 1,
    UI = 2,
    Editor = 4,
    MultiTouch = 8,
    All = -1
};
constexpr bool Includes(InputType types, InputType type)
{
    return (static_cast<int>(types) & static_cast<int>(type)) != 0;
}

// What BlockInput asks for.
struct BlockInputRequest
{
    InputType inputTypes;
    const std::string& why;
    Hold& hold;
};

// A kind of input began or ceased to work.
struct InputStateChangedEvent
{
    InputType inputType;
    bool isEnabled;
};

inline Hold BlockInput(EventManager& events, InputType types, const std::string& why)
{
    Hold hold;
    events.Ask(BlockInputRequest{types, why, hold});
    return hold;
}
