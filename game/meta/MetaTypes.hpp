// What scenes and settings can use of the player's way through the game.
#pragma once

class ClassRegistry;
class ComponentTypes;

void AddMetaTypes(ComponentTypes& types, ClassRegistry& classes);
