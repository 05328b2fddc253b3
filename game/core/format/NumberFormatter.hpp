// Numbers with decimals as the player's language writes them: "1.5", "1,5".
#pragma once

#include <string>

class Localization;

// As short as it is exact.
std::string FormatNumber(const Localization& texts, float number);
