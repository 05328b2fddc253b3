// A piece of open country with the game's own creatures and balance, and a rider who is moved by the test:
//
//     SmallLevel level;
//     NonPlayerEntity& wolf = level.Add(NonPlayerEntityId::Wolf, {4, 0});
//     level.Wait(3);
//     EXPECT_LT(level.rider->GetHealth().GetCurrentHealth(), 1000);
//
// Everything within the camera's view is awake: 10 units to the sides, 5 up and down.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Device.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/scene/World.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/Entity.hpp"
#include "game/actors/EntityParts.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/app/GameTypes.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"
#include "tests/support/TestConfig.hpp"
#include "tests/support/TestEngine.hpp"

class TestRider : public Entity
{
public:
    EntityType GetEntityType() const override { return EntityType::Trailhand; }
};

class SmallLevel : public Owner
{
public:
    static constexpr float Frame = 1 / 60.0f;

    SmallLevel() : _engine(MakeTestEngine(_folder, _time)), _scope(&_engine.GetScope())
    {
        AddGameTypes(_engine.GetTypes(), _engine.GetClasses());
        _engine.GetTypes().List<TestRider>();
        _engine.Start();
        _scope.BindExisting(TestConfig::GetBalance());
        _scope.Bind<NothingHappened, IGameActionsService>();
        _scope.Make<Localization>(SOURCE_FOLDER "/content/texts");
        _scope.Bind<CullingService>();
        _scope.Bind<NonPlayerEntityFactory>();
        _scope.Compose();
        world = &Get<World>();
        world->AddScene("SmallLevel", _scope);
        Get<PathFinder>().SetGrid(PathGrid({{-40, -40}, {40, 40}}, 0.5f));
        rider = &AddRider();
        NextFrame();
    }
    ~SmallLevel() { world->Clear(); }

    template <class T>
    T& Get() const
    {
        return _scope.Get<T>();
    }

    NonPlayerEntity& Add(NonPlayerEntityId id, Vector2 at, int level = 0)
    {
        return Get<NonPlayerEntityFactory>().Create(id, level, at, false);
    }
    // Before anybody asks for a way.
    void AddWall(Vector2 centre, Vector2 size)
    {
        GameObject& wall = world->Create("Wall");
        wall.SetPosition(centre);
        wall.SetLayer(PhysicsLayers::Obstacles);
        wall.Add<BoxCollider>().SetSize(size);
        Get<PathFinder>().GetGrid().Block(Rect::Around(centre, size).Grown(0.45f));
    }

    void NextFrame()
    {
        _time.Pass(Frame);
        _engine.RunFrame();
        _scope.Tick();
    }
    void Wait(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += Frame)
            NextFrame();
    }
    // How long it took; nothing if it has not come true in that time.
    std::optional<float> Until(float seconds, const std::function<bool()>& isTrue)
    {
        for (float passed = 0; passed < seconds; passed += Frame)
        {
            if (isTrue())
                return passed;
            NextFrame();
        }
        return std::nullopt;
    }

    World* world = nullptr;
    TestRider* rider = nullptr; // has a thousand hit points

private:
    struct NothingHappened : IGameActionsService, Owner
    {
        int GetTimesTriggered(const std::string&) const override { return 0; }
    };

    TestRider& AddRider()
    {
        GameObject& object = world->Create("Rider");
        object.SetIsActor(true);
        object.SetLayer(PhysicsLayers::Trailhand);
        object.Add<CircleCollider>().SetRadius(0.35f);
        object.Add<Body>().SetMass(40);
        object.Add<EntityMovement>();
        object.Add<EntityHealth>().SetMaxHealth(1000, false);
        GameObject& hitbox = world->Create("Hitbox", &object);
        hitbox.SetLayer(PhysicsLayers::Hitboxes);
        auto& circle = hitbox.Add<CircleCollider>();
        circle.SetTrigger(true);
        circle.SetOffset({0, 0.6f});
        circle.SetKinds(static_cast<std::uint16_t>(EntityType::Trailhand));
        return object.Add<TestRider>();
    }

    TemporaryFolder _folder;
    ManualTime _time;
    Engine _engine;
    Scope _scope;
};
