#include "game/core/localization/LocalizationSettings.hpp"

std::vector<std::string> LocalizationSettings::Validate() const
{
    if (remoteLocalizationKey.empty())
        return {"Please provide an ID for the localization file."};
    return {};
}

void LocalizationSettings::Describe(Fields<LocalizationSettings>& fields)
{
    fields.Add<&LocalizationSettings::remoteLocalizationKey>("remoteLocalizationKey");
}
