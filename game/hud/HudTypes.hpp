// What the player sees over the game and beside the hero.
#pragma once

class ClassRegistry;
class ComponentTypes;

void AddHudTypes(ComponentTypes& types, ClassRegistry& classes);
