// What can be checked. A new topic is a function here.
#pragma once

#include "tools/check-content/Content.hpp"

// The balance tables
void CheckReferences(Content& content);
void CheckRows(Content& content);
void CheckJourney(Content& content);
void CheckStore(Content& content);

void CheckTexts(Content& content);
void CheckArt(Content& content);
// Templates, scenes and settings
void CheckObjects(Content& content);
// What the code says of all that
void CheckSources(Content& content);
void CheckWords(Content& content);

constexpr void (*AllChecks[])(Content&) = {CheckReferences, CheckRows,    CheckJourney, CheckStore, CheckTexts,
                                           CheckArt,        CheckObjects, CheckSources, CheckWords};
