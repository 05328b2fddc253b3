// Names that nobody else has drawn: 128 random bits from the system, not from the game's own repeatable generator.
#pragma once

#include <string>

// 32 lower-case hexadecimal digits in the groups 8-4-4-4-12.
std::string NewGuid();
