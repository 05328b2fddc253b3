// Opens the first level behind the closed doors. Stands in for the levels' own service until that is built.
#pragma once

#include "game/contracts/IGameplayManagementService.hpp"

class SceneLoadingService;
class ScreenTransitionService;

class StartLevel : public IGameplayManagementService, public Owner
{
public:
    void Construct(SceneLoadingService& scenes, ScreenTransitionService& transitions);
    Promise<> LoadStartLevel(std::function<void()> midTransition) override;

private:
    Promise<> Load(std::function<void()> midTransition);

    SceneLoadingService* _scenes = nullptr;
    ScreenTransitionService* _transitions = nullptr;
};
