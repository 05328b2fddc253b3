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
    explicit ComponentPool(const ComponentClass& componentClass) : _class(&componentClass) {}
    virtual ~ComponentPool() = default;

    virtual Component& Create() = 0;
    virtual void Destroy(Component& component) = 0;
    virtual void Update() = 0;
    virtual void LateUpdate() = 0;

    const ComponentClass& GetClass() const { return *_class; }
    std::size_t GetCount() const { return _count; }

    // The exception that is being handled, once in this run: it may come in every frame.
    static void LogFailedStep(const Component& component, const char* step);

    // Calls `visit(Component&)` for each that runs, in no particular order, until it returns false. It may create,
    // switch and destroy.
    template <class Visit>
    void ForEachRunning(Visit visit) const
    {
        for (std::size_t chunk = 0; chunk < _words.size(); ++chunk)
            for (std::uint64_t left = _words[chunk]->running; left; left &= left - 1)
                if (const int bit = std::countr_zero(left); _words[chunk]->running >> bit & 1)
                    if (!visit(*At(chunk, bit)))
                        return;
    }

protected:
    static constexpr int ChunkSize = 64;

    virtual Component* At(std::size_t chunk, int bit) const = 0;
    const ComponentClass* _class;
    std::vector<std::unique_ptr<PoolWords>> _words;
    std::size_t _firstFree = 0; // no chunk before this one has a free place
    std::size_t _count = 0;
};

template <class T>
class PoolOf final : public ComponentPool
{
public:
    using ComponentPool::ComponentPool;
    ~PoolOf() override
    {
        for (const auto& words : _words)
            while (words->alive)
                Destroy(*At(words->chunk, std::countr_zero(words->alive)));
    }

    Component& Create() override
    {
        while (_firstFree < _words.size() && _words[_firstFree]->alive == ~std::uint64_t{0})
            ++_firstFree;
        if (_firstFree == _words.size())
        {
            _words.push_back(std::make_unique<PoolWords>(PoolWords{_words.size()}));
            _chunks.push_back(std::make_unique<Chunk>());
        }
        PoolWords& words = *_words[_firstFree];
        const int bit = std::countr_one(words.alive);
        T* const made = new (_chunks[_firstFree]->At(bit)) T();
        words.alive |= std::uint64_t{1} << bit;
        ++_count;

        Component& component = *made;
        component._class = _class;
        component._words = &words;
        component._bit = static_cast<std::uint8_t>(bit);
        return component;
    }

    void Destroy(Component& component) override
    {
        const std::uint64_t bit = component.GetBit();
        PoolWords& words = *component._words;
        component.End();
        static_cast<T&>(component).~T();
        words.alive &= ~bit;
        words.running &= ~bit;
        words.stepped &= ~bit;
        _firstFree = std::min(_firstFree, words.chunk);
        --_count;
    }

    void Update() override
    {
        if constexpr (Overrides<decltype(&Steps::Update)>)
            Step([](Component& component) { component.Update(); }, "Update");
    }
    void LateUpdate() override
    {
        if constexpr (Overrides<decltype(&Steps::LateUpdate)>)
            Step([](Component& component) { component.LateUpdate(); }, "LateUpdate");
    }

private:
    // Only to see which steps the class overrides.
    struct Steps : T
    {
        using T::LateUpdate;
        using T::Update;
    };
    template <class Method>
    static constexpr bool Overrides = !std::is_same_v<Method, void (Component::*)()>;

    struct Chunk
    {
        alignas(T) std::byte places[ChunkSize][sizeof(T)];
        T* At(int bit) { return std::launder(reinterpret_cast<T*>(places[bit])); }
    };

    Component* At(std::size_t chunk, int bit) const override { return _chunks[chunk]->At(bit); }

    template <class Call>
    void Step(Call call, const char* name)
    {
        for (std::size_t chunk = 0; chunk < _words.size(); ++chunk)
        {
            PoolWords& words = *_words[chunk];
            for (std::uint64_t left = words.stepped; left; left &= left - 1)
            {
                const int bit = std::countr_zero(left);
                if (!(words.stepped >> bit & 1)) // switched off or destroyed by one before it
                    continue;
                T& component = *_chunks[chunk]->At(bit);
                try
                {
                    call(component);
                }
                catch (...)
                {
                    LogFailedStep(component, name);
                }
            }
        }
    }

    std::vector<std::unique_ptr<Chunk>> _chunks;
};
