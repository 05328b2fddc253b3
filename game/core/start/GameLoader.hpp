// Takes the player from the start into the game: to the intro the first time, to the first level from then on, and does
// there what must be done first.
#pragma once

#include "engine/base/Promise.hpp"

class IPlayerDataService;
class IStartLevel;
class SceneLoadingService;
class ScreenTransitionService;
struct ProgressionData;

class GameLoader : public Owner
{
public:
    void Begin();

    // The intro is over and never shown again.
    void EndIntro();

    // What is done once, one after another, when the first level is seen: a gift, the income of the time away,
    // unfinished purchases. One that fails does not keep the next from its turn.
    void AddStartStep(std::function<Promise<>()> step) { _startSteps.push_back(std::move(step)); }
    Promise<> BeginPlay();

private:
    Promise<> LoadIntro();
    Promise<> Take(std::function<Promise<>()> step);

    Needed<IPlayerDataService> _player;
    Needed<ProgressionData> _record;
    Needed<SceneLoadingService> _scenes;
    Needed<ScreenTransitionService> _transitions;
    Needed<IStartLevel> _level;
    std::vector<std::function<Promise<>()>> _startSteps;
};
