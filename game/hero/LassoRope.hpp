// The rope between its holder and one roped animal: no farther apart than it is long. It ends itself when she is let go
// or is no more.
#pragma once

#include "engine/motion/Figure.hpp"
#include "engine/physics/DistanceJoint.hpp"
#include "engine/render/Line.hpp"

class CattleEntity;
class Entity;

class LassoRope : public Component
{
public:
    static void Describe(Fields<LassoRope>& fields);

    void Setup(std::function<Vector2()> hand, CattleEntity& cattle, float ropeLength, const std::string& pattern,
               std::function<void(CattleEntity&)> detached);

protected:
    void LateUpdate() override;

private:
    void OnCattleDetached(Entity& entity);

    Ref<Line> _line;
    Ref<DistanceJoint> _joint;
    Ref<CattleEntity> _cattle;
    Ref<Figure> _figure;
    std::function<Vector2()> _hand;
    std::function<void(CattleEntity&)> _detached;
    float _length = 1;
};
