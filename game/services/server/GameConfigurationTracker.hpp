// Remembers which variant of the balance the player has, for analytics.
#pragma once

#include "engine/platform/Preferences.hpp"

class GameConfigurationTracker
{
public:
    void Construct(Preferences& preferences) { _preferences = &preferences; }

    void SetCurrentConfig(const std::string& variant);
    // "UNDEFINED" before the first balance is there.
    std::string GetCurrentConfig() const;

private:
    Preferences* _preferences = nullptr;
};
