#pragma once

// Lets the program keep up to 64 MB that it has freed, in place of giving them back and asking for them again: a level
// or a popup takes what the last one left. For the programs' start; where the system has no such setting nothing
// happens.
void KeepFreedMemory();
