// What the player owns, as it would be saved now. For tools that look on.
#pragma once

#include <string>

class IPlayerRecord
{
public:
    virtual ~IPlayerRecord() = default;
    // On one line.
    virtual std::string ToJson() const = 0;
};
