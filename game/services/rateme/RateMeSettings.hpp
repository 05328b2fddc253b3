// When the player is asked whether he likes the game (content/settings/rate-me.json).
#pragma once

#include "game/services/rules/Rule.hpp"

struct RateMeSettings : SettingsAsset
{
    static constexpr SettingsFile File = "rate-me";

    std::unique_ptr<Condition> condition;                           // for the first time
    std::vector<std::unique_ptr<Condition>> retriggeringConditions; // after each "later"; then never again
    bool resetOnNextExecution = false;                              // forgets all answers at every start

    // Asks in the game's own words before the store's dialog opens. Without it the store asks each time.
    bool isInGamePopupEnabled = true;
    // Who reads the players' letters: an address that takes {"text": …}. It is a secret of whoever runs the game.
    // Without one they are kept in a file of the data folder.
    std::string feedbackAddress;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<RateMeSettings>& fields);
};
