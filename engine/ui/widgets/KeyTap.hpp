// Keys that tap the button beside it, for whoever plays without a mouse: the main button of each window has one.
//
//     "Button": {}, "KeyTap": {}                                // Space and Enter
//     "Button": {}, "KeyTap": { "keys": ["Space", "Enter", "E"] }
//
// Only what a finger could reach is tapped, so the newest window comes first by itself. Such a key does nothing else
// until it is released.
#pragma once

#include "engine/input/Key.hpp"
#include "engine/ui/UiPart.hpp"

#include <vector>

class Clocks;
class Input;
class KeyTap;
class UiScreen;

class KeyTaps
{
public:
    // Once a frame, before the game's own keys are heard.
    void Step();

    void Add(KeyTap& tap) { _taps.push_back(&tap); }
    void Remove(KeyTap& tap) { std::erase(_taps, &tap); }

private:
    Needed<Input> _input;
    Needed<UiScreen> _screen;
    Needed<const Clocks> _clocks;
    std::vector<KeyTap*> _taps; // the newest last
};

class KeyTap : public UiPart
{
public:
    static void Describe(Fields<KeyTap>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class KeyTaps;

    Needed<KeyTaps> _all;
    Needed<const Clocks> _clocks;
    std::vector<Key> _keys{Key::Space, Key::Enter};
    double _enabledAt = 0;
};
