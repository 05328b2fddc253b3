// Takes the player from the start into the game: to the intro the first time, to the first level from then on.
#pragma once

#include "engine/base/Promise.hpp"

class IGameplayManagementService;
class IPlayerDataService;
class SceneLoadingService;
class ScreenTransitionService;

class GameLoader : public Owner
{
public:
    void Construct(IPlayerDataService& record, SceneLoadingService& scenes, ScreenTransitionService& transitions,
                   IGameplayManagementService& gameplay);
    void Begin();

    // The intro is over and never shown again.
    void EndIntro();

private:
    Promise<> LoadIntro();

    IPlayerDataService* _record = nullptr;
    SceneLoadingService* _scenes = nullptr;
    ScreenTransitionService* _transitions = nullptr;
    IGameplayManagementService* _gameplay = nullptr;
};
