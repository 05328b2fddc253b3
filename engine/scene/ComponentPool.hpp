// All components of one class, side by side in chunks that never move, so that thousands of creatures are stepped as
// one run through memory. Only those that run are visited.
#pragma once

#include "engine/scene/Component.hpp"

#include <bit>
#include <cstddef>
#include <memory>
#include <new>
#include <vector>

// One bit for each place of a chunk.
struct PoolWords
{
    std::size_t chunk;
    std::uint64_t alive = 0;
    std::uint64_t running = 0;
    std::uint64_t stepped = 0;
};

class ComponentPool
{
public:
    explicit ComponentPool(const ComponentClass& componentClass);
    ComponentPool(const ComponentPool&) = delete;
    ComponentPool& operator=(const ComponentPool&) = delete;
    ~ComponentPool();

    Component& Create();
    void Destroy(Component& component);
    void Update();
    void LateUpdate();

    const ComponentClass& GetClass() const { return *_class; }
    std::size_t GetCount() const { return _count; }

    // The exception that is being handled, once in this run: it may come in every frame.
    static void LogFailedStep(const Component& component, const char* step);

    // Calls `visit(Component&)` for each that runs, in no particular order, until it returns false. It may create,
    // switch and destroy.
    template <class Visit>
    void ForEachRunning(Visit visit) const
    {
        for (std::size_t i = 0; i < _chunks.size(); ++i)
        {
            const Chunk& chunk = *_chunks[i];
            for (std::uint64_t left = chunk.words.running; left; left &= left - 1)
                if (const int bit = std::countr_zero(left); chunk.words.running >> bit & 1)
                    if (!visit(At(chunk, bit)))
                        return;
        }
    }

private:
    static constexpr int ChunkSize = 64;

    struct Free
    {
        std::align_val_t alignment;
        void operator()(std::byte* memory) const { ::operator delete(memory, alignment); }
    };
    struct Chunk
    {
        PoolWords words;
        std::unique_ptr<std::byte, Free> places;
    };

    Component& At(const Chunk& chunk, int bit) const
    {
        std::byte* const place = chunk.places.get() + static_cast<std::size_t>(bit) * _placeSize;
        return *std::launder(reinterpret_cast<Component*>(place + _componentInPlace));
    }
    Chunk& GetChunkWithRoom();
    template <class Call>
    void Step(Call call, const char* name);

    const ComponentClass* _class;
    std::size_t _placeSize = 0;
    std::ptrdiff_t _componentInPlace = 0; // other bases may stand before it
    std::vector<std::unique_ptr<Chunk>> _chunks;
    std::size_t _firstFree = 0; // no chunk before this one has a free place
    std::size_t _count = 0;
};
