// Keeping the player from acting: a level loads, a popup is open, the camera shows something. A kind of input works
// while nobody blocks it.
//
//     _block = BlockInput(events, InputType::Player, "the gate opens");      // until it is let go
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"

#include <memory>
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

// What BlockInput raises, at its begin and its end. The same reason counts once.
struct SetInputStateEvent
{
    std::shared_ptr<const std::string> reason;
    InputType inputTypes;
    bool isEnabled;
};

// A kind of input began or ceased to work.
struct InputStateChangedEvent
{
    InputType inputType;
    bool isEnabled;
};

inline Hold BlockInput(EventManager& events, InputType types, std::string why)
{
    const auto reason = std::make_shared<const std::string>(std::move(why));
    events.Raise(SetInputStateEvent{reason, types, false});
    return Hold([&events, reason, types] { events.Raise(SetInputStateEvent{reason, types, true}); });
}
