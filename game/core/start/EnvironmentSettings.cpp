#include "game/core/start/EnvironmentSettings.hpp"

void EnvironmentSettings::Describe(Fields<EnvironmentSettings>& fields)
{
    fields.Add<&EnvironmentSettings::server>("server");
}
