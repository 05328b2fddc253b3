// The rope between its holder and one roped animal. Where it is taut it pulls her along, and gives a little, more while
// she digs in her hooves. She never holds her holder back: what she is caught behind, she is pulled through. It ends
// itself when she is let go or is no more.
#pragma once

#include "engine/motion/Figure.hpp"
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
    void Update() override;
    void LateUpdate() override;

private:
    void OnCattleDetached(Entity& entity);

    Ref<Line> _line;
    Ref<CattleEntity> _cattle;
    Ref<Figure> _figure;
    std::function<Vector2()> _hand;
    std::function<void(CattleEntity&)> _detached;
    float _length = 1;
    bool _isCaught = false; // behind something
};
