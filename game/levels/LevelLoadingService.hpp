// The only way from one level to another: the screen is covered, input is off, the old level goes, the new one comes
// with its hero, and the player sees it. Whatever goes wrong ends in a level that can be played.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "game/contracts/IStartLevel.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/ScreenTransitions.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class GameplayManagementService;
class Scene;
class SceneLoadingService;
class ScreenTransitionService;
class Sprites;

// content/settings/levels.json: the scene of each kind of level in each country.
struct LevelSceneSettings : SettingsAsset
{
    static constexpr SettingsFile File = "levels";

    OrderedMap<BiomeId, OrderedMap<GameLevelType, std::string>> levels;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<LevelSceneSettings>& fields);
};

struct LevelRequest
{
    std::string level; // the name of its scene
    GameLevelType type = GameLevelType::BiomeArea;
    LevelLoadReason reason = LevelLoadReason::Default;
    ScreenTransitionType transition = ScreenTransitionType::Loading;
    // Asked once the level stands. Without a place, the hero appears where the level puts newcomers.
    std::function<std::optional<Vector2>()> spawnPosition = {};
    std::function<void()> midTransitionFinished = {}; // the screen is covered
    float delay = 0;                                  // seconds before it is
};

class LevelLoadingService : public IStartLevel, public Owner
{
public:
    void Construct();

    // Resolves when the player can act in it. Rejected if another level is being loaded, or if it could not be: then
    // the player is in the start level.
    Promise<> LoadLevel(LevelRequest request);
    Promise<> LoadStartLevel() override;
    // Empty if that country has none of that kind.
    std::string FindLevelName(BiomeId biome, GameLevelType type) const;
    bool IsInScreenTransition() const { return _isInTransition; }

    // For objects of a level that must get ready before the hero comes. Only while a level is being loaded; it waits
    // until the hold is let go.
    Hold RegisterLevelDependency();

private:
    Promise<> Load(LevelRequest request);
    void ProtectHero();
    Promise<> OpenLevel(LevelRequest request);
    Promise<> ReplaceHero();
    Promise<Scene*> LoadScene(std::string level);
    Promise<> WaitForDependencies();
    Promise<> ForgetFormerPictures();
    Promise<> ProcessLevel(LevelRequest request, Scene* scene, double startedAt);

    Needed<SettingsAssets> _assets;
    Needed<EventManager> _events;
    const LevelSceneSettings* _settings = nullptr;
    Needed<SceneLoadingService> _scenes;
    Needed<ScreenTransitionService> _transitions;
    Needed<GameplayManagementService> _gameplay;
    Needed<DelayedCalls> _calls;
    Needed<const Clocks> _clocks;
    Needed<Sprites> _sprites;

    bool _isInTransition = false;
    Hold _safety; // of the hero, while he cannot be played
    bool _isLoading = false;
    int _dependencies = 0;
    Promise<> _isReady;
};
