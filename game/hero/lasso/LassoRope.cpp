#include "game/hero/lasso/LassoRope.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Ease.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/creatures/CattleEntity.hpp"

namespace
{
constexpr int TautPoints = 12;
// A rope longer by this much than it should be pulls at that many units a second.
constexpr float Pull = 11, ResistedPull = 4;
// Seconds until a rope that was thrown far is hauled in: she is led off, and not torn off her feet.
constexpr float HaulTime = 0.6f;
// So much longer it is only if she is caught behind something, until it is hardly taut.
constexpr float CaughtLength = 1.6f, FreeLength = 0.5f;
} // namespace

void LassoRope::Describe(Fields<LassoRope>& fields)
{
    fields.Add<&LassoRope::_line>("line");
}

void LassoRope::Setup(std::function<Vector2()> hand, CattleEntity& cattle, float ropeLength, const std::string& pattern,
                      std::function<void(CattleEntity&)> detached)
{
    _hand = std::move(hand);
    _cattle = &cattle;
    _figure = cattle.GetObject().FindInChildren<Figure>(Search::All);
    _length = ropeLength;
    _thrown = std::max(glm::distance(GetObject().GetPosition(), cattle.GetPosition()) - ropeLength, 0.0f);
    _detached = std::move(detached);
    cattle.disabled.AddListener<&LassoRope::OnCattleDetached>(this);
    cattle.detached.AddListener<&LassoRope::OnCattleDetached>(this);
    _line->SetPattern(pattern);
    LateUpdate();
}

float LassoRope::HaulIn()
{
    _hauled = std::min(_hauled + _clocks->GetDelta() / HaulTime, 1.0f);
    return _length + _thrown * (1 - Apply(Ease::InOutSine, _hauled));
}

void LassoRope::Update()
{
    if (!_cattle)
        return;
    const Vector2 way = GetObject().GetPosition() - _cattle->GetPosition();
    const float tooLong = std::max(0.0f, glm::length(way) - HaulIn());
    _cattle->GetMovement().SetPull(Normalised(way) * tooLong * (_cattle->IsResisting() ? ResistedPull : Pull));
    if (_isCaught ? tooLong < FreeLength : tooLong > CaughtLength)
    {
        _isCaught = !_isCaught;
        _cattle->GetEntityCollider().SetState(!_isCaught);
    }
}

void LassoRope::LateUpdate()
{
    if (!_cattle)
        return;
    const Vector2 from = _hand(), to = _figure ? _figure->GetPoint("head") : _cattle->GetPosition();
    // What is not pulled taut hangs.
    const float slack = std::max(0.0f, _length - glm::distance(from, to)) * 0.35f;
    std::vector<Vector2> points;
    for (int i = 0; i <= TautPoints; ++i)
    {
        const float part = static_cast<float>(i) / TautPoints;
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
    cattle->GetMovement().SetPull({0, 0});
    if (_isCaught)
        cattle->GetEntityCollider().SetState(true);
    GetObject().Destroy();
    _line->SetEnabled(false);
    _detached(*cattle);
}
