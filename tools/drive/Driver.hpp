// Plays a program without a window, by commands: one line in, one JSON object out. Time is the script's own: it passes
// as fast as the machine can, in frames of 1/60 s, and before each of them all work on other threads is finished, so
// that a run repeats.
#pragma once

#include "engine/app/Engine.hpp"
#include "engine/base/DateTime.hpp"

#include <functional>
#include <optional>
#include <span>

class CommandWords;
class GameObject;
class JsonWriter;
class SilentDevice;
class UiScreen;

// What is played: the game, or anything else that is put together from the engine.
struct Program
{
    EngineSettings engine;
    std::optional<DateTime> utc;
    // Adds its classes and services to a new engine, starts it, and does whatever comes before the first frame.
    std::function<void(Engine&)> start;
    // Told after each frame, with the seconds that it took.
    std::function<void(Engine&, double)> eachFrame{};
    // Does what testers can, and says what it shows afterwards. Throws if it was refused.
    std::function<std::string(Engine&, const std::string&)> cheat{};
};

class Driver
{
public:
    explicit Driver(const Program& program);
    ~Driver();

    // What the commands are, for people.
    static std::string GetHelp();

    // The answer to a line. It has "ok", and "error" where that is false.
    std::string Do(const std::string& line);
    bool HasQuit() const { return !_engine; }

private:
    // See Commands.cpp, which lists them.
    struct Command
    {
        std::string_view name, arguments, effect;
        void (*run)(Driver& driver, CommandWords& words, JsonWriter& answer);
    };
    static std::span<const Command> GetCommands();
    static const Command& FindCommand(const std::string& name);

    static constexpr double PressLength = 0.1, DragLength = 0.4; // seconds

    void Frame();
    void Pass(double seconds);
    void Until(const std::string& text, double seconds);
    void Hold(const std::string& keys, double seconds);
    void Drag(Vector2 from, Vector2 to, double seconds, double rest);
    Vector2 FindPixel(const std::string& name) const;
    UiScreen& Look() const;
    Vector2 FindTouchable(const std::string& name) const;
    void Type(const std::string& text);
    void OpenPopup(const std::string& id, const std::string& file);
    void CheckWindow(const std::string& id, const std::string& file);
    void Stick(Vector2 direction, double seconds);
    void Ride(const std::function<Vector2()>& getTarget);
    void Cheat(const std::string& line, JsonWriter& answer);
    void Find(const std::string& name, JsonWriter& answer);
    void ReadEvents(CommandWords& words, JsonWriter& answer);
    void Shoot(const std::string& file);

    GameObject* FindOnScreen(const std::string& name) const;
    GameObject& FindNearest(const std::string& name) const; // to the rider
    // Its middle in pixels, whether it belongs to the screen or stands in the world.
    Vector2 GetPixel(const GameObject& object) const;

    const std::function<void(Engine&, double)> _eachFrame;
    const std::function<std::string(Engine&, const std::string&)> _cheat;
    std::unique_ptr<ManualTime> _time;
    std::shared_ptr<SilentDevice> _device;
    std::unique_ptr<Engine> _engine;
    std::int64_t _finger = 0;
};
