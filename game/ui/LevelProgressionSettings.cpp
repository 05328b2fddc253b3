#include "game/ui/LevelProgressionSettings.hpp"

#include "engine/assets/Validation.hpp"

void LevelProgressionSettings::Describe(Fields<LevelProgressionSettings>& fields)
{
    fields.Add<&LevelProgressionSettings::experienceIcon>("experienceIcon");
    fields.Add<&LevelProgressionSettings::levelLockIcons>("levelLockIcons");
}

std::vector<std::string> LevelProgressionSettings::Validate() const
{
    return ValidateHasEntryForEach(levelLockIcons);
}
