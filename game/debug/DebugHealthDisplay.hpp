// Everybody's health as numbers over his head, while a tester wants to see them.
#pragma once

#include "engine/scene/GameObject.hpp"

class Entity;
class ObjectPools;
class UiText;
class World;

// One of the numbers.
class DebugHealthText : public Component
{
public:
    static void Describe(Fields<DebugHealthText>& fields);

    void Follow(const Entity& entity);
    const Entity* GetEntity() const { return _entity.Get(); }

protected:
    void LateUpdate() override;

private:
    Ref<UiText> _text;
    Ref<const Entity> _entity;
    std::pair<int, int> _shown{-1, -1}; // current and largest
};

class DebugHealthDisplay : public Owner
{
public:
    void SetShown(bool isShown) { _isShown = isShown; }
    void Tick();

private:
    bool IsFollowed(const Entity& entity) const;

    Needed<World> _world;
    Needed<ObjectPools> _pools;
    std::vector<Ref<DebugHealthText>> _texts;
    bool _isShown = false;
};
