#include "game/world/places/LandAfterBoss.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/levels/AdventureService.hpp"

void LandAfterBoss::Describe(Fields<LandAfterBoss>& fields)
{
    fields.Add<&LandAfterBoss::_boss>("boss");
    fields.Add<&LandAfterBoss::_before>("before").Optional();
    fields.Add<&LandAfterBoss::_after>("after");
}

void LandAfterBoss::Awake()
{
    const bool isBeaten = _adventure->IsBiomeBossCompleted(_boss);
    if (_before)
        _before->SetActive(!isBeaten);
    _after->SetActive(isBeaten);
}
