// Takes the player from the start into the game: to the intro the first time, to the first level from then on.
#pragma once

#include "engine/base/Owner.hpp"

class IGameplayManagementService;
class Preferences;
class SceneLoadingService;

class GameLoader : public Owner
{
public:
    void Construct(Preferences& preferences, SceneLoadingService& scenes, IGameplayManagementService& gameplay);
    void Initialize();

    // The intro is over and never shown again.
    void EndIntro();

private:
    Preferences* _preferences = nullptr;
    SceneLoadingService* _scenes = nullptr;
    IGameplayManagementService* _gameplay = nullptr;
};
