#include "game/screens/crafting/CrafterCategorySettings.hpp"

#include "engine/assets/Validation.hpp"

void CrafterCategoryLook::Describe(Fields<CrafterCategoryLook>& fields)
{
    fields.Add<&CrafterCategoryLook::icon>("icon");
    fields.Add<&CrafterCategoryLook::name>("name");
}

void ItemTypeSettings::Describe(Fields<ItemTypeSettings>& fields)
{
    fields.Add<&ItemTypeSettings::types>("types");
}

void CrafterCategorySettings::Describe(Fields<CrafterCategorySettings>& fields)
{
    fields.Add<&CrafterCategorySettings::categories>("categories");
}

std::vector<std::string> CrafterCategorySettings::Validate() const
{
    return ValidateHasEntryForEach(categories);
}
