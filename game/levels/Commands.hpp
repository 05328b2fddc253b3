// Deeds of several steps that go on after whoever asked for them is gone: travel to a place, the way back after a
// death, the camera's errands. Whatever fails on the way, the player gets his input back and stands in a level.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/Camera.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"

class AdventureService;
class Config;
class GameplayManagementService;
class IPlayerAttention;
class ITimeScaleService;
class LevelLoadingService;
struct CameraSettings;

class CommandController : public Owner
{
public:
    void Initialize();

    // Resolves when the hero stands there.
    Promise<> FastTravel(TrailhandSpawnLocationId location, LevelLoadReason reason, float delay = 0);
    // Into a camp or a cave, from which the hero comes back to `entrance`. Time stands still until the screen is
    // covered.
    Promise<> EnterArea(std::string level, GameLevelType type, TrailhandSpawnLocationId entrance);
    // The camera goes there, rests for so many seconds, and comes back. `reached` is called once the player has seen
    // where he is, when what is to be seen may happen.
    Promise<> ShowByCamera(SetCameraTargetEvent errand, float rest, std::function<void()> reached);
    // As buildings and gates are shown: nobody does anything meanwhile. The balance says how long the rest is; what
    // is small is shown with a view of less `height`.
    Promise<> ShowPlace(GameObject& place, float CameraSettings::* rest, std::function<void()> reached,
                        float height = 0);

    // What a boss left, after a moment. If the hero fell together with him, he first comes to himself again.
    Promise<> ShowSpoils(BossDefeatedPopupPayload spoils);

private:
    static constexpr double TimeToDisplayDeadScreen = 1.2;
    static constexpr double ShowBossDefeatedPopupDelay = 2;
    static constexpr float LongestLook = 0.6f; // seconds that a place is seen before something happens there

    // After the hero's death.
    Promise<> Respawn();

    Needed<EventManager> _events;
    Needed<DelayedCalls> _calls;
    Needed<LevelLoadingService> _levels;
    Needed<GameplayManagementService> _gameplay;
    Needed<AdventureService> _adventure;
    Needed<IPlayerAttention> _attention;
    Needed<const Config> _config;
    Needed<ITimeScaleService> _time;
    Hold _tapsOfTheDead;
};
