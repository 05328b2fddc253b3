// What the game is made of: the services of each scope, in their order, and the way from the first frame into play.
//
//     Engine engine(settings);
//     StartGame(engine, options);
//     while (engine.RunFrame())
//         engine.Draw();
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

class ClassRegistry;
class ComponentTypes;
class Engine;
class Scenes;
class Scope;

struct GameOptions
{
    std::filesystem::path content = "content";
    std::filesystem::path programs; // where the game server's program lies, for a machine that has no other
    std::string server;             // "http://key@127.0.0.1:7350", in place of what the environment says
    std::string scene;              // begins there: after the whole start, or at once if it needs nothing of the game

    // How a program's own tools join the game: their classes, and their services in the scope of GameCommon.
    std::function<void(ComponentTypes&, ClassRegistry&)> addTypes = {};
    std::function<void(Scope&)> joinGameCommon = {};
    std::vector<std::string> phone; // "Notifications=Ask": how this run answers in place of a phone
};

void StartGame(Engine& engine, const GameOptions& options);

void ComposeApplication(Scope& scope, const GameOptions& options);
void SetCompositions(Scenes& scenes, const GameOptions& options = {});

// The scopes below the application's, one below the other.
void ComposeGameCommon(Scope& scope);
void ComposeGameplayCommon(Scope& scope);
void ComposeLevel(Scope& scope);
