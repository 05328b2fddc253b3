// What can be checked. A new topic is a function here, and a line in CheckContentMain.cpp.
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
