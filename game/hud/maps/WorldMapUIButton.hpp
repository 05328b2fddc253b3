// Opens the map of the world at the point nearest to the hero. Arenas and caves have none.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Levels.hpp"

class Button;
class GameplayManagementService;

class WorldMapUIButton : public Component
{
public:
    static void Describe(Fields<WorldMapUIButton>& fields);

protected:
    void Awake() override;

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    void Open();

    Needed<GameplayManagementService> _gameplay;
    Needed<EventManager> _events;
    Ref<Button> _button;
    Hold _hidden;
};
