#include "game/hero/LassoRope.hpp"

#include "engine/scene/Prototype.hpp"
#include "game/world/creatures/CattleEntity.hpp"

namespace
{
constexpr int RopePoints = 12;
}

void LassoRope::Describe(Fields<LassoRope>& fields)
{
    fields.Add<&LassoRope::_line>("line");
    fields.Add<&LassoRope::_joint>("joint");
}

void LassoRope::Setup(std::function<Vector2()> hand, CattleEntity& cattle, float ropeLength, const std::string& pattern,
                      std::function<void(CattleEntity&)> detached)
{
    _hand = std::move(hand);
    _cattle = &cattle;
    _figure = cattle.GetObject().FindInChildren<Figure>(Search::All);
    _length = ropeLength;
    _detached = std::move(detached);
    cattle.disabled.AddListener<&LassoRope::OnCattleDetached>(this);
    cattle.detached.AddListener<&LassoRope::OnCattleDetached>(this);
    _joint->Connect(cattle.GetBody(), ropeLength);
    _line->SetPattern(pattern);
    LateUpdate();
}

void LassoRope::LateUpdate()
{
    if (!_cattle)
        return;
    const Vector2 from = _hand(), to = _figure ? _figure->GetPoint("head") : _cattle->GetPosition();
    // What is not pulled taut hangs.
    const float slack = std::max(0.0f, _length - glm::distance(from, to)) * 0.35f;
    std::vector<Vector2> points;
    for (int i = 0; i <= RopePoints; ++i)
    {
        const float part = static_cast<float>(i) / RopePoints;
        points.push_back(Mix(from, to, part) - Vector2(0, 4 * part * (1 - part) * slack));
    }
    _line->SetPoints(std::move(points));
}

void LassoRope::OnCattleDetached(Entity&)
{
    CattleEntity* const cattle = _cattle.Get();
    _cattle = nullptr;
    if (!cattle)
        return;
    cattle->disabled.RemoveListener<&LassoRope::OnCattleDetached>(this);
    cattle->detached.RemoveListener<&LassoRope::OnCattleDetached>(this);
    GetObject().Destroy();
    _line->SetEnabled(false);
    _joint->SetEnabled(false);
    _detached(*cattle);
}
