// Fingers and keys as they are in this frame. The mouse is a finger too. Whatever reports them (the window system, a
// script) calls the same few methods at any time; the next frame then shows it.
//
// A frame goes: NextFrame, then the screen takes what is meant for it, then InputActions, then the world. A finger or
// key that comes and goes between two frames is still seen for one frame, then seen to end.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/input/Key.hpp"

#include <bitset>
#include <string>
#include <vector>

enum class TouchPhase
{
    Began,
    InProgress,
    Ended
};

using TouchId = std::uint32_t; // never used again; 0 is none

struct Touch
{
    TouchId id = 0;
    TouchPhase phase = TouchPhase::Began;
    // In pixels, y up.
    Vector2 position{0};
    Vector2 start{0};
    Vector2 moved{0}; // in this frame
    // The screen has it, so that it is not for the world.
    bool isTaken = false;
    // It ended because the game lost the window, not because the finger rose.
    bool isCancelled = false;
    std::int64_t finger = 0; // the number it is reported by
};

class Input
{
public:
    // Oldest first. One that has ended stays for that frame.
    const std::vector<Touch>& GetTouches() const { return _touches; }
    const Touch* FindTouch(TouchId id) const; // null once it is gone
    void Take(TouchId id);

    // Turns of the mouse's wheel in this frame, away from the player, and where the mouse was.
    float GetWheel() const { return _wheel; }
    Vector2 GetWheelPlace() const { return _wheelPlace; }

    bool IsPressed(Key key) const { return _pressed[Index(key)]; }
    // In this frame. Held keys are typed again and again.
    bool WasPressed(Key key) const { return _pressed[Index(key)] && _changed[Index(key)]; }
    bool WasTyped(Key key) const { return _typed[Index(key)]; }
    // Keeps a key from all actions until it is released. IsTaken also holds for every key while the player types.
    void Take(Key key) { _taken[Index(key)] = _pressed[Index(key)]; }
    bool IsTaken(Key key) const { return _isTyping || _isCovered || _taken[Index(key)]; }
    // While something lies over the game that is no part of it, keys are not for the game.
    void SetCovered(bool isCovered) { _isCovered = isCovered; }

    // The letters that came in this frame, in UTF-8. They only come while someone wants to type: then a phone shows its
    // keyboard.
    const std::string& GetText() const { return _text; }
    void SetTyping(bool isTyping) { _isTyping = isTyping; }
    bool IsTyping() const { return _isTyping; }

    // --- for whoever reports
    static constexpr std::int64_t Mouse = -1; // the mouse's finger, while its button is down

    void PressKey(Key key) { Report({Kind::Press, static_cast<std::int64_t>(key)}); }
    void ReleaseKey(Key key) { Report({Kind::Release, static_cast<std::int64_t>(key)}); }
    void TypeText(std::string text) { Report({Kind::Text, 0, {}, std::move(text)}); }
    void BeginTouch(std::int64_t finger, Vector2 position) { Report({Kind::Begin, finger, position}); }
    void MoveTouch(std::int64_t finger, Vector2 position) { Report({Kind::Move, finger, position}); }
    void EndTouch(std::int64_t finger) { Report({Kind::End, finger}); }
    void TurnWheel(float turns, Vector2 position) { Report({Kind::Wheel, 0, position, {}, turns}); }
    // The game has lost the window: all keys are up, all touches end.
    void LetGo();

    void NextFrame();
    std::uint64_t GetFrame() const { return _frame; }

private:
    static constexpr std::size_t KeyCount = MembersOf<Key>().size();
    using Keys = std::bitset<KeyCount>;

    enum class Kind
    {
        Press,
        Release,
        Text,
        Begin,
        Move,
        End,
        Wheel
    };
    struct Event
    {
        Kind kind;
        std::int64_t source = 0; // the key or the finger
        Vector2 position{0};
        std::string text{};
        float turns = 0;

        bool IsOfKey() const { return kind == Kind::Press || kind == Kind::Release; }
        bool IsOfTouch() const { return kind == Kind::Begin || kind == Kind::Move || kind == Kind::End; }
    };

    static std::size_t Index(Key key) { return static_cast<std::size_t>(key); }
    void Report(Event event) { _events.push_back(std::move(event)); }
    Touch* FindDown(std::int64_t finger);
    bool MustWait(const Event& event);
    void Apply(Event& event);
    void ApplyToTouch(const Event& event);

    std::vector<Event> _events; // since the last frame
    std::vector<Event> _late;   // what must wait for the next one
    std::vector<Touch> _touches;
    TouchId _lastTouch = 0;
    std::uint64_t _frame = 0;
    Keys _pressed, _changed, _typed, _taken;
    std::string _text;
    float _wheel = 0;
    Vector2 _wheelPlace{0};
    bool _isTyping = false;
    bool _isCovered = false;
};
