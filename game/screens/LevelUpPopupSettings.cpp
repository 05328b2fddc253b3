#include "game/screens/LevelUpPopupSettings.hpp"

#include "engine/assets/Validation.hpp"

void LevelUpCard::Describe(Fields<LevelUpCard>& fields)
{
    fields.Add<&LevelUpCard::picture>("picture");
    fields.Add<&LevelUpCard::name>("name");
}

void LevelUpPopupSettings::Describe(Fields<LevelUpPopupSettings>& fields)
{
    fields.Add<&LevelUpPopupSettings::unlockables>("unlockables");
    fields.Add<&LevelUpPopupSettings::extraRewards>("extraRewards");
    fields.Add<&LevelUpPopupSettings::currencies>("currencies");
}

std::vector<std::string> LevelUpPopupSettings::Validate() const
{
    std::vector<std::string> faults = ValidateHasEntryForEach(unlockables);
    for (std::string& fault : ValidateHasEntryForEach(extraRewards))
        faults.push_back(std::move(fault));
    return faults;
}
