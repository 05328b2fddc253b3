#include "game/services/server/GameConfigurationTracker.hpp"

void GameConfigurationUserData::Describe(Fields<GameConfigurationUserData>& fields)
{
    fields.Add<&GameConfigurationUserData::playerPrefsKey>("playerPrefsKey");
    fields.Add<&GameConfigurationUserData::config>("config");
}

void GameConfigurationTracker::SetCurrentConfig(const std::string& variant)
{
    Data().config = variant;
    Save();
}
