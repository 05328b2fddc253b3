// The format of downloaded texts: a row of values in double quotes. Whatever stands between them is for people. A quote
// inside a value is doubled, and a value may span lines.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// A last value without its closing quote ends with the text.
std::vector<std::string> ReadQuotedValues(std::string_view text);
