#include "game/reserve/ConfigServerSettings.hpp"

#include "engine/base/Text.hpp"

void ConfigServerOption::Describe(Fields<ConfigServerOption>& fields)
{
    fields.Add<&ConfigServerOption::serverName>("serverName");
    fields.Add<&ConfigServerOption::appId>("appId");
    fields.Add<&ConfigServerOption::serverType>("serverType");
}

std::vector<std::string> ConfigServerSettings::Validate() const
{
    std::vector<std::string> faults;
    if (serverOptions.empty())
        faults.push_back("At least 1 server option has to be set");
    if (Text::Trim(selectedServerAppId).empty())
        faults.push_back("the selected server option has to have 'appId' defined");
    return faults;
}

void ConfigServerSettings::Describe(Fields<ConfigServerSettings>& fields)
{
    fields.Add<&ConfigServerSettings::requestTimeout>("requestTimeout", AtLeast(1));
    fields.Add<&ConfigServerSettings::developmentAddress>("developmentAddress");
    fields.Add<&ConfigServerSettings::productionAddress>("productionAddress");
    fields.Add<&ConfigServerSettings::serverOptions>("serverOptions");
    fields.Add<&ConfigServerSettings::selectedServerAppId>("selectedServerAppId");
    fields.Add<&ConfigServerSettings::selectedServerType>("selectedServerType");
}
