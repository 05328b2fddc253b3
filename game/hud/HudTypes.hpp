// What the player sees over the game and beside the hero.
#pragma once

class ComponentTypes;

void AddHudTypes(ComponentTypes& types);
