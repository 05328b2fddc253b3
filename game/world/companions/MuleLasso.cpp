#include "game/world/companions/MuleLasso.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/lasso/LassoRope.hpp"
#include "game/playerdata/mule/MuleService.hpp"

namespace
{
constexpr float MuleRopeLength = 2;
}

void MuleLassoController::Describe(Fields<MuleLassoController>& fields)
{
    fields.Add<&MuleLassoController::_rope>("rope");
    fields.Add<&MuleLassoController::_pattern>("pattern");
}

void MuleLassoController::CatchCattle(const std::vector<CattleEntity*>& cattle)
{
    for (CattleEntity* const animal : cattle)
    {
        auto& rope = _templates->Create<LassoRope>(_rope, &GetObject());
        rope.Setup([this] { return GetObject().GetPosition() + Vector2(0, 0.9f); }, *animal, MuleRopeLength,
                   _pattern.name, [this](CattleEntity& released) { OnDetached(released); });
        animal->Attach(CattleAttachReason::Mule);
        _attachedCattle.push_back(animal);
        _mules->AddCattle(animal->GetId());
    }
    _feedbacks->Play(*this, "lasso-caught", {.at = GetObject().GetPosition(), .object = &GetObject()});
}

std::vector<CattleEntity*> MuleLassoController::Release()
{
    std::vector<CattleEntity*> cattle = std::exchange(_attachedCattle, {});
    for (const CattleEntity* const animal : cattle)
        _mules->RemoveCattle(animal->GetId());
    return cattle;
}

// One that dies on the way is not paid for. All others are, even if the level ends first.
void MuleLassoController::OnDetached(CattleEntity& cattle)
{
    if (std::erase(_attachedCattle, &cattle) > 0 && !cattle.IsAlive())
        _mules->RemoveCattle(cattle.GetId());
}
