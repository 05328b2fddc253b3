#include "engine/scene/ComponentPool.hpp"

#include "engine/base/LogOnce.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/GameObject.hpp"

#include <algorithm>

ComponentPool::ComponentPool(const ComponentClass& componentClass)
    : _class(&componentClass), _placeSize(componentClass.size)
{}

ComponentPool::~ComponentPool()
{
    for (const auto& chunk : _chunks)
        while (chunk->words.alive)
            Destroy(At(*chunk, std::countr_zero(chunk->words.alive)));
}

ComponentPool::Chunk& ComponentPool::GetChunkWithRoom()
{
    while (_firstFree < _chunks.size() && _chunks[_firstFree]->words.alive == ~std::uint64_t{0})
        ++_firstFree;
    if (_firstFree == _chunks.size())
    {
        const std::align_val_t alignment{_class->alignment};
        std::unique_ptr<std::byte, Free> places(
            static_cast<std::byte*>(::operator new(_placeSize * ChunkSize, alignment)), Free{alignment});
        _chunks.push_back(std::make_unique<Chunk>(Chunk{{_chunks.size()}, std::move(places)}));
    }
    return *_chunks[_firstFree];
}

Component& ComponentPool::Create()
{
    Chunk& chunk = GetChunkWithRoom();
    const int bit = std::countr_one(chunk.words.alive);
    std::byte* const place = chunk.places.get() + static_cast<std::size_t>(bit) * _placeSize;
    Component& component = *_class->makeAt(place);
    _componentInPlace = reinterpret_cast<std::byte*>(&component) - place;
    chunk.words.alive |= std::uint64_t{1} << bit;
    ++_count;

    component._class = _class;
    component._words = &chunk.words;
    component._bit = static_cast<std::uint8_t>(bit);
    return component;
}

void ComponentPool::Destroy(Component& component)
{
    const std::uint64_t bit = component.GetBit();
    PoolWords& words = *component._words;
    component.End();
    component.~Component();
    words.alive &= ~bit;
    words.running &= ~bit;
    words.stepped &= ~bit;
    _firstFree = std::min(_firstFree, words.chunk);
    --_count;
}

void ComponentPool::Update()
{
    if (_class->hasUpdate)
        Step([](Component& component) { component.Update(); }, "Update");
}

void ComponentPool::LateUpdate()
{
    if (_class->hasLateUpdate)
        Step([](Component& component) { component.LateUpdate(); }, "LateUpdate");
}

template <class Call>
void ComponentPool::Step(Call call, const char* name)
{
    for (std::size_t i = 0; i < _chunks.size(); ++i) // a step may create others
    {
        const Chunk& chunk = *_chunks[i];
        for (std::uint64_t left = chunk.words.stepped; left; left &= left - 1)
        {
            const int bit = std::countr_zero(left);
            if (!(chunk.words.stepped >> bit & 1)) // switched off or destroyed by one before it
                continue;
            Component& component = At(chunk, bit);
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

void ComponentPool::LogFailedStep(const Component& component, const char* step)
{
    Log::WriteOnce(LogLevel::Error, Log::Format("{} of {} on \"{}\" failed: {}", step, component.GetClass().name,
                                                component.GetObject().GetPath(), ErrorText(std::current_exception())));
}
