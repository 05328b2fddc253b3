// The game itself in the Prairies, with a gun in the hero's hand: with a large herd while he rides through it, and at
// rest.
#include "engine/base/EventManager.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/contracts/Tracking.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "tools/bench/Bench.hpp"
#include "tools/bench/PlayedLand.hpp"

#include <atomic>
#include <chrono>
#include <cstdlib>
#include <new>

namespace
{
std::atomic<bool> CountsAllocations; // costs time, so only for `quiet`
std::atomic<std::int64_t> Allocations;

// In the part of the land that the hero rides through, and beyond it: never more than a hundred in view.
void AddCreatures(const PlayedLand& land, std::initializer_list<NonPlayerEntityId> kinds, int count)
{
    Random random(5);
    auto& factory = land.Get<NonPlayerEntityFactory>();
    const auto& physics = land.Get<Physics>();
    constexpr LayerMask Taken = MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water, PhysicsLayers::Cattle);
    const float width = std::max(260.0f, static_cast<float>(count) / 25);
    for (int i = 0; i < count;)
    {
        const Vector2 place(random.Number(-60, width - 60), random.Number(-28, 28));
        if (!physics.IsCircleFree(place, 0.5f, Taken))
            continue;
        factory.Create(kinds.begin()[static_cast<std::size_t>(i) % kinds.size()], 0, place, false);
        ++i;
    }
}

// He looks out for whom to shoot at, and does so.
void GiveGun(const PlayedLand& land)
{
    constexpr ItemSlot Place{ItemContainerType::Trunk, 0};
    land.Get<ItemsService>().GiveAt(Place, {ItemId::Weapon1, 1});
    if (!land.Get<EquipmentService>().Equip(Place).IsOk())
        throw std::runtime_error("The hero cannot take the gun.");
}
} // namespace

void* operator new(std::size_t size)
{
    if (CountsAllocations.load(std::memory_order_relaxed))
        Allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* const memory = std::malloc(size > 0 ? size : 1))
        return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept
{
    std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept
{
    std::free(memory);
}

Samples MeasureHerd(int count)
{
    PlayedLand prairies;
    GiveGun(prairies);
    AddCreatures(prairies, {NonPlayerEntityId::Cow1, NonPlayerEntityId::Turkey1, NonPlayerEntityId::Bison1}, count);
    AddCreatures(prairies, {NonPlayerEntityId::Wolf}, 50);
    prairies.Press(Key::D);
    for (int frame = 0; frame < 60; ++frame)
        prairies.Frame();
    Samples samples;
    while (samples.size() < 300)
        samples.push_back(prairies.TimeFrame());
    return samples;
}

// The frames from the order to leave such a land until he can act in the next.
Samples MeasureLeave(int count)
{
    PlayedLand prairies;
    AddCreatures(prairies, {NonPlayerEntityId::Cow1, NonPlayerEntityId::Turkey1, NonPlayerEntityId::Bison1}, count);
    for (int frame = 0; frame < 60; ++frame)
        prairies.Frame();
    Samples samples;
    prairies.Enter(prairies.GetLevels()[1]);
    do
        samples.push_back(prairies.TimeFrame());
    while (prairies.Get<LevelLoadingService>().IsInScreenTransition());
    return samples;
}

// The samples are no times, but how often each frame asked for memory. In twenty seconds whatever comes now and then
// comes, too.
Samples MeasureQuiet(int)
{
    PlayedLand prairies;
    GiveGun(prairies);
    for (int frame = 0; frame < 900; ++frame)
        prairies.Frame();
    Samples samples;
    CountsAllocations = true;
    for (int frame = 0; frame < 1200; ++frame)
    {
        const std::int64_t before = Allocations;
        prairies.Frame();
        samples.push_back(static_cast<double>(Allocations - before));
    }
    return samples;
}

// So many events of the statistics in one frame, as when cattle of several kinds come home.
Samples MeasureEvents(int count)
{
    PlayedLand prairies;
    for (int frame = 0; frame < 600; ++frame) // until it is known where the player came from
        prairies.Frame();
    const TrackedEvent event{"NEW_CATTLE_COLLECTED", {{"nonPlayerEntityId", "Cow1"}}, ETrackingEndpoint::AMPLITUDE};
    Samples samples;
    for (int frame = 0; frame < 200; ++frame)
    {
        const auto start = std::chrono::steady_clock::now();
        for (int i = 0; i < count; ++i)
            prairies.Get<EventManager>().Raise(event);
        samples.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
        prairies.Frame();
    }
    return samples;
}
