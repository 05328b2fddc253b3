#include "game/services/server/GameConfigurationTracker.hpp"

#include "engine/base/Json.hpp"

namespace
{
constexpr const char* UserDataKey = "GameConfigurationModule_Analytics_UserData";

struct UserData
{
    std::string playerPrefsKey = UserDataKey;
    std::string config = "UNDEFINED";

    static void Describe(Fields<UserData>& fields)
    {
        fields.Add<&UserData::playerPrefsKey>("playerPrefsKey");
        fields.Add<&UserData::config>("config");
    }
};
} // namespace

void GameConfigurationTracker::SetCurrentConfig(const std::string& variant)
{
    UserData data;
    data.config = variant;
    _preferences->SetText(UserDataKey, ToJson(data, Dialect::Record));
}

std::string GameConfigurationTracker::GetCurrentConfig() const
{
    UserData data;
    Problems problems;
    FromJson(_preferences->GetText(UserDataKey, "{}"), data, problems);
    return data.config;
}
