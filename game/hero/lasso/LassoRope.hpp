// The rope between its holder and one roped animal. It is hauled in to its length, and where it is taut it pulls her
// along, and gives a little, more while she digs in her hooves. She never holds her holder back: what she is caught
// behind, she is pulled through. It ends itself when she is let go or is no more.
#pragma once

#include "engine/motion/Figure.hpp"
#include "engine/render/Line.hpp"

class CattleEntity;
class Clocks;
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
    float HaulIn(); // gives how long it may be now

    Needed<const Clocks> _clocks;
    Ref<Line> _line;
    Ref<CattleEntity> _cattle;
    Ref<Figure> _figure;
    std::function<Vector2()> _hand;
    std::function<void(CattleEntity&)> _detached;
    float _length = 1;
    float _thrown = 0;      // how much longer it was when the loop closed
    float _hauled = 0;      // from 0 to 1
    bool _isCaught = false; // behind something
};
