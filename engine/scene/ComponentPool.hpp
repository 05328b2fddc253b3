// All components of one class, side by side in chunks that never move, so that thousands of creatures are stepped as
// one run through memory. Only those that run are visited.
#pragma once

#include "engine/scene/Component.hpp"

#include <bit>
#include <cstddef>
#include <memory>
#include <new>
#include <vector>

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

    // Calls `visit(Component&)` for each, in no particular order. It may create and destroy.
    template <class Visit>
    void ForEach(Visit visit) const
    {
        for (std::size_t chunk = 0; chunk < _words.size(); ++chunk)
            for (std::uint64_t left = _words[chunk]->alive; left; left &= left - 1)
                if (const int bit = std::countr_zero(left); _words[chunk]->alive >> bit & 1)
                    visit(*At(chunk, bit));
    }

protected:
    static constexpr int ChunkSize = 64;

    // One bit for each place of a chunk.
    struct Words
    {
        std::uint64_t alive = 0;
        std::uint64_t stepped = 0;
    };

    virtual Component* At(std::size_t chunk, int bit) const = 0;
    const ComponentClass* _class;
    std::vector<std::unique_ptr<Words>> _words;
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
        ForEach([this](Component& component) { Destroy(component); });
    }

    Component& Create() override
    {
        while (_firstFree < _words.size() && _words[_firstFree]->alive == ~std::uint64_t{0})
            ++_firstFree;
        if (_firstFree == _words.size())
        {
            _words.push_back(std::make_unique<Words>());
            _chunks.push_back(std::make_unique<Chunk>());
        }
        Words& words = *_words[_firstFree];
        const int bit = std::countr_one(words.alive);
        T* const made = new (_chunks[_firstFree]->At(bit)) T();
        words.alive |= std::uint64_t{1} << bit;
        ++_count;

        Component& component = *made;
        component._class = _class;
        component._stepped = &words.stepped;
        component._bit = static_cast<std::uint8_t>(bit);
        return component;
    }

    void Destroy(Component& component) override
    {
        const std::uint64_t bit = std::uint64_t{1} << component._bit;
        std::uint64_t* const stepped = component._stepped;
        const auto words = std::find_if(_words.begin(), _words.end(), [&](auto& w) { return &w->stepped == stepped; });
        component.End();
        static_cast<T&>(component).~T();
        (*words)->alive &= ~bit;
        (*words)->stepped &= ~bit;
        _firstFree = std::min(_firstFree, static_cast<std::size_t>(words - _words.begin()));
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
            Words& words = *_words[chunk];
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
