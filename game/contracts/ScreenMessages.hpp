// A line at the edge of the screen that tells the player something and goes. It takes the place of the one before.
#pragma once

#include <string>

struct ShowToastMessageEvent
{
    std::string key;            // of the texts
    float showDuration = 0;     // seconds; 0: as long as most
    std::string customString{}; // in place of the key's text
};
