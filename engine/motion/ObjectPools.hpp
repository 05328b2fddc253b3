// Objects that come and go all the time (effects, projectiles, numbers that pop up) are kept and used again.
//
//     GameObject& dust = pools.Take("effect-dust", position);
//     pools.ReturnIn(dust, Clock::Game, 2);
//
// Between two uses an object is switched off: OnEnable and OnDisable of its components come with each use, Awake and
// Start only with the first.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/TemplateName.hpp"

#include <map>

class Templates;

// On every object that comes from a pool.
class PooledObject : public Component
{
public:
    // Ends when it is given back: for whatever should wait no longer than this use of it.
    const Owner& GetUse() const { return _use; }

private:
    friend class ObjectPools;
    std::string _template;
    Owner _use;
    bool _isTaken = false;
};

class ObjectPools
{
public:
    // At a place in its parent or, without one, in the world; where its template stands if none is named.
    GameObject& Take(const TemplateName& name, std::optional<Vector2> position, GameObject* parent = nullptr);

    // Reads the template, so that the first use costs no more than the next.
    void Prepare(const TemplateName& name);

    // Gives it back at once. False if that was done already. What is from no pool is destroyed.
    bool Return(GameObject& object);
    // Later, unless it is given back before: the next use of it is not cut short.
    void ReturnIn(GameObject& object, Clock clock, double seconds);

private:
    GameObject* FindFree(const std::string& name, const Scene* scene);

    Needed<Templates> _templates;
    Needed<World> _world;
    Needed<DelayedCalls> _calls;
    std::map<std::string, std::vector<Ref<GameObject>>, std::less<>> _free;
};
