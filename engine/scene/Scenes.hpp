// Loads scenes by name, one beside another, from NAME.json in the folder of scenes: a template whose root is the scene.
//
//     scenes.SetComposition("PrairiesLevel", "GameplayCommon", ComposeLevel);   // void ComposeLevel(Scope& scope)
//     auto loaded = scenes.Load("PrairiesLevel");
//     Scene* const level = co_await loaded;
//
// Each scene has a scope of its own, below that of the scene it stands in, which is loaded first where it is missing.
// Its composition lists the scope's services. They are initialised before the scene's objects awake, and end after
// them.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Hold.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/scene/Templates.hpp"

class Scenes : public Owner
{
public:
    // `application` is the scope above those of all scenes.
    Scenes(std::filesystem::path folder, World& world, Templates& templates, DelayedCalls& calls, Scope& application);
    ~Scenes();

    // `standsIn`: empty for a scene that stands on its own. Scenes without a composition need no such call.
    void SetComposition(const std::string& name, std::string standsIn, std::function<void(Scope&)> compose);

    // Whether there is such a scene to load.
    bool Has(const std::string& name) const;
    bool IsLoaded(std::string_view name) const { return _world->FindScene(name) != nullptr; }
    // Whether it stands in that one, perhaps with others between them.
    bool StandsIn(std::string name, std::string_view other) const;

    // Loads and unloads begin early in the next frame, never while components are being stepped, and go on over as many
    // frames as they need to keep each of them short. One that is loaded already is given as it is. Rejected if there
    // is none of that name or it cannot be composed.
    Promise<Scene*> Load(std::string name);
    // With the scenes that stand in it. Nothing happens if it is not loaded.
    Promise<> Unload(std::string name);

    // Reads it while the game goes on, so that Load has less to do.
    Promise<> ReadAhead(std::string name);
    // As long as a scene comes or goes, the world stands still: nobody meets half of one. Who has more to do with a new
    // scene before its objects start holds the world for longer.
    bool IsWorldHeld() const { return _holds > 0 || _starting; }
    Hold HoldWorld();
    // Starts what is new in the world: a part of it in each frame after a scene came in.
    void StartNew();

    // The same at once, for the start of a program. Throws.
    Scene& LoadNow(const std::string& name);
    void UnloadNow(std::string_view name);
    // In reverse order of loading.
    void UnloadAll();

    // For the services of all loaded scenes.
    void Tick();
    void OnApplication(ApplicationNotice notice);

    // Reads every scene and tells all that is wrong with them.
    Problems Check();

private:
    struct Composition
    {
        std::string standsIn;
        std::function<void(Scope&)> compose;
    };
    struct Loaded
    {
        Scene* scene;
        std::unique_ptr<Scope> scope;
    };

    std::filesystem::path GetFile(const std::string& name) const { return _folder / (name + ".json"); }
    std::unique_ptr<Prototype> Read(const std::string& name);
    std::unique_ptr<Prototype> TakeRead(const std::string& name);
    Promise<> InSlices(std::function<void()> work);
    void Close(std::size_t place);

    std::filesystem::path _folder;
    World* _world;
    Templates* _templates;
    DelayedCalls* _calls;
    Scope* _application;
    std::map<std::string, Composition> _compositions;
    std::vector<Loaded> _loaded;
    std::string _readName; // what was read ahead
    std::unique_ptr<Prototype> _read;
    int _holds = 0;
    bool _isWorking = false;
    std::unique_ptr<SlicedWork> _starting;
};
