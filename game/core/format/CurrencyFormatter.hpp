// Amounts as the screens show them: three digits at most and a letter for their size, "1.05K", "12.3M". What follows
// the third digit is cut off, so that nobody is shown more than they have.
#pragma once

#include <cstdint>
#include <string>

std::string ToShortenedCurrency(std::int64_t amount);
// Written out up to 99999, where there is room: so that every coin is seen to come and go.
std::string WriteMoney(std::int64_t amount);
// A price where there is little room: 28000 becomes "28K", while 28970 is written out, since nothing of it may be cut
// off.
std::string WritePrice(std::int64_t amount);
