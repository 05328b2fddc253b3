#pragma once

#include <cstddef>
#include <functional>

// Lets the program keep up to 64 MB that it has freed, in place of giving them back and asking for them again: a level
// or a popup takes what the last one left. For the programs' start; where the system has no such setting nothing
// happens.
void KeepFreedMemory();

// New memory is handed out page by page as it is first written to, and each page costs a moment: a new window needs
// hundreds. This takes so many bytes, and gives the work that writes to them and frees them, for another thread.
// Whoever needs memory afterwards finds it ready.
std::function<void()> WarmMemory(std::size_t bytes);
