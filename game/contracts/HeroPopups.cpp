/*
 * Describes the skills popup's payload by its one field, the tab.
 */
#include "game/contracts/HeroPopups.hpp"

#include "engine/base/Fields.hpp"

void SkillsPopupPayload::Describe(Fields<SkillsPopupPayload>& fields)
{
    fields.Add<&SkillsPopupPayload::skillsPopupTab>("skillsPopupTab");
}
