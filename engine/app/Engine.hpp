// The engine put together: every facility in one application scope, and the order of a frame.
//
//     Engine engine({.product = {"Dustmere", "0.1.0"}, .content = "content", .data = folder});
//     AddGameTypes(engine.GetTypes(), engine.GetClasses());
//     engine.GetScope().Bind<CattleYardService>();          // the game's own services
//     engine.Start();
//     while (engine.RunFrame())
//         engine.Draw();
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Scope.hpp"
#include "engine/platform/Device.hpp"
#include "engine/render/Display.hpp"

#include <filesystem>

class ClassRegistry;
class ComponentTypes;
class FieldContext;
class SoundDevice;
struct Bitmap;

struct EngineSettings
{
    Product product;
    std::filesystem::path content;
    std::filesystem::path data; // saves and preferences
    Display::Settings display;
    const TimeSource* time = nullptr;           // the machine's, unless a test or a script brings its own
    std::uint64_t seed = 0;                     // 0 for another one each time
    bool isSilent = false;                      // no sound device is opened
    std::shared_ptr<SoundDevice> soundDevice{}; // hears the game in place of the machine's
    std::shared_ptr<IDevice> device{};          // opens links and the like in place of the machine
};

class Engine
{
public:
    explicit Engine(const EngineSettings& settings);
    ~Engine();

    // Everything is bound here: the game adds its services, classes and whatever its fields ask for before Start.
    Scope& GetScope() { return _scope; }
    ComponentTypes& GetTypes();
    ClassRegistry& GetClasses();
    FieldContext& GetFieldContext();

    void Start();

    // One frame of logic. False once the player has closed the game.
    bool RunFrame();
    void Draw();
    void Quit() { _isQuitting = true; }

    // What a player would see now, drawn for this call, with every picture ready.
    Bitmap TakePicture();

    // What a phone does to an application; everything owned is written before this returns from Pause and Quit.
    void Tell(ApplicationNotice notice);

private:
    struct Parts;

    void TellOfCovers();

    Scope _scope;
    std::unique_ptr<Parts> _parts;
    bool _isBegun = false;
    bool _isQuitting = false;
    bool _isAway = false;
    bool _isCovered = false;
};
