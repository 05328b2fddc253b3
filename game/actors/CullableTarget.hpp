// Hears when it comes into view and when it leaves it, so that creatures nobody sees can sleep.
#pragma once

#include "engine/render/CullingGroup.hpp"
#include "engine/scene/GameObject.hpp"

class WorldView;
class CullableTarget;

// Keeps the circles of all targets. Those asleep are kept too: it moves them itself.
class CullingService : public Owner
{
public:
    void Initialize();
    void Tick();

    void RegisterCullable(CullableTarget& target, Vector2 position, float radius);
    void UnregisterCullable(CullableTarget& target);
    bool IsSeen(std::size_t index) const { return _group.IsSeen(index); }

private:
    // How far beyond the screen things are awake, so that none is seen to wake.
    static constexpr float Margin = 3;

    void OnChanged(std::size_t index, bool isSeen);

    Needed<const WorldView> _view;
    CullingGroup _group;
    std::vector<CullableTarget*> _targets; // by the number of their circle
};

class CullableTarget : public Component
{
public:
    static void Describe(Fields<CullableTarget>& fields);

    bool CanBeCulled() const { return _canBeCulled; }
    bool IsSeen() const;
    void SetCanBeCulled(bool canBeCulled) { _canBeCulled = canBeCulled; }

    Signal<> becameVisible;
    Signal<> becameInvisible;

protected:
    void Start() override;
    void OnDestroy() override;

private:
    friend class CullingService;
    static constexpr std::size_t NotRegistered = ~std::size_t{0};

    Needed<CullingService> _culling;
    std::size_t _index = NotRegistered;
    float _radius = 1;
    bool _canBeCulled = true;
};
