#include "game/screens/LevelUpPopupSettings.hpp"

namespace
{
template <class Id>
void FindMissing(const OrderedMap<Id, LevelUpCard>& cards, std::vector<std::string>& faults)
{
    for (const auto& [id, name] : MembersOf<Id>())
        if (id != Id::None && !cards.Contains(id))
            faults.push_back(std::string(name) + " has no card");
}
} // namespace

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
    std::vector<std::string> faults;
    FindMissing(unlockables, faults);
    FindMissing(extraRewards, faults);
    return faults;
}
