// The game itself in the Prairies: with a large herd while the hero rides through it, and at rest.
#include "engine/app/Engine.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Worker.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/scene/World.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/app/ProgramOptions.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "tools/bench/Bench.hpp"

#include <atomic>
#include <cstdlib>
#include <new>

namespace
{
std::atomic<std::int64_t> Allocations;

constexpr double FrameLength = 1.0 / 60;

class Prairies
{
public:
    Prairies()
    {
        StartGame(_engine, _options.game);

        const auto& world = _engine.GetScope().Get<World>();
        std::vector<GameLevel*> levels;
        for (int frame = 0; levels.empty(); ++frame)
        {
            if (frame > 3600)
                throw std::runtime_error("The Prairies did not open.");
            _engine.GetScope().Get<Worker>().WaitForAll();
            Logic();
            world.ForEach<GameLevel>([&](GameLevel& level) { levels.push_back(&level); });
        }
        GameLevel& level = *levels.front();
        _scope = &level.GetObject().GetScene().GetScope();
        level.BuildPaths();
        auto& events = _scope->Get<EventManager>();
        events.Raise(TrailhandSpawnEvent{});
        events.Raise(GameLevelLoadedEvent{level, GameLevelType::BiomeArea, LevelLoadReason::Default, 0});
        Logic();
    }
    ~Prairies() { _engine.Tell(ApplicationNotice::Quit); }

    // In the part of the land that the hero rides through, and beyond it.
    void AddCreatures(std::initializer_list<NonPlayerEntityId> kinds, int count)
    {
        Random random(5);
        auto& factory = _scope->Get<NonPlayerEntityFactory>();
        const auto& physics = _scope->Get<Physics>();
        constexpr LayerMask Taken = MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water, PhysicsLayers::Cattle);
        for (int i = 0; i < count;)
        {
            const Vector2 place(random.Number(-60, 200), random.Number(-28, 28));
            if (!physics.IsCircleFree(place, 0.5f, Taken))
                continue;
            factory.Create(kinds.begin()[static_cast<std::size_t>(i) % kinds.size()], 0, place, false);
            ++i;
        }
    }
    bool Has(const char* creature) const { return _scope->Get<Templates>().Has(creature); }

    void Ride(Key key) { _engine.GetScope().Get<Input>().PressKey(key); }
    void Logic()
    {
        _time.Pass(FrameLength);
        _engine.RunFrame();
    }
    void Frame()
    {
        Logic();
        _engine.Draw();
    }

private:
    static ProgramOptions MakeOptions(const ManualTime& time)
    {
        std::vector<std::string> others;
        char program[] = "bench";
        char* arguments[] = {program};
        ProgramOptions options = ProgramOptions::Read(1, arguments, others);
        options.game.scene = "PrairiesLevel";
        options.engine.data = std::filesystem::temp_directory_path() / "dustmere-bench";
        options.engine.seed = 1;
        options.engine.time = &time;
        options.engine.isSilent = true;
        options.engine.display.isHidden = true;
        options.engine.display.waitsForScreen = false;
        return options;
    }

    ManualTime _time;
    const ProgramOptions _options = MakeOptions(_time);
    Engine _engine{_options.engine};
    const Scope* _scope = nullptr;
};
} // namespace

// Counts for `quiet`.
void* operator new(std::size_t size)
{
    Allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* const memory = std::malloc(size > 0 ? size : 1))
        return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept
{
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept
{
    std::free(memory);
}

Samples MeasureHerd(int count)
{
    // The processor's share of a frame. A software renderer would else lay the drawing on top of it.
    setenv("GALLIUM_NOOP", "true", 0);
    Prairies prairies;
    prairies.AddCreatures({NonPlayerEntityId::Cow1, NonPlayerEntityId::Turkey1, NonPlayerEntityId::Bison1}, count);
    if (prairies.Has("Wolf"))
        prairies.AddCreatures({NonPlayerEntityId::Wolf}, count / 20);
    else
        Log::Warning("There are no wolves yet.");
    prairies.Ride(Key::D);
    return MeasureFrames([&](int) { prairies.Frame(); });
}

// The samples are no times, but how often each frame asked for memory.
Samples MeasureQuiet(int)
{
    Prairies prairies;
    for (int frame = 0; frame < 600; ++frame)
        prairies.Frame();
    Samples samples;
    for (int frame = 0; frame < 300; ++frame)
    {
        const std::int64_t before = Allocations;
        prairies.Frame();
        samples.push_back(static_cast<double>(Allocations - before));
    }
    return samples;
}
