// What scenes and settings can use of the player's way through the game.
#pragma once

class ClassRegistry;

void AddMetaTypes(ClassRegistry& classes);
