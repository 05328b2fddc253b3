// The format of content/texts/texts.txt: a key, and indented below it what it says in each language. A text ends with
// its line, so that a slip spoils one text and no other.
//
//     SHOP_POPUP_TITLE
//         en: General store
//         de: Laden
#pragma once

#include "engine/base/FunctionRef.hpp"

#include <string_view>

struct TextLine
{
    int number = 0;            // in the file, from 1
    std::string_view key;      // for a text, the one above it
    std::string_view language; // its id; empty where the key itself stands
    std::string_view text;

    bool IsKey() const { return language.empty(); }
};

// One after another; they point into the file's content. Empty lines, and those that begin with //, are left out.
void ReadTextLines(std::string_view file, FunctionRef<void(const TextLine&)> take);
