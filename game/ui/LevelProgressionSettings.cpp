#include "game/ui/LevelProgressionSettings.hpp"

void LevelProgressionSettings::Describe(Fields<LevelProgressionSettings>& fields)
{
    fields.Add<&LevelProgressionSettings::experienceIcon>("experienceIcon");
    fields.Add<&LevelProgressionSettings::levelLockIcons>("levelLockIcons");
    fields.Add<&LevelProgressionSettings::buildingLockIcons>("buildingLockIcons");
}

std::vector<std::string> LevelProgressionSettings::Validate() const
{
    std::vector<std::string> faults;
    for (const auto& [type, name] : MembersOf<LevelLockType>())
        if (type != LevelLockType::None && !levelLockIcons.Contains(type))
            faults.push_back("the lock " + std::string(name) + " has no icon");
    return faults;
}
