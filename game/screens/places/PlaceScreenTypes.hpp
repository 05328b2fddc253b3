// The screens of the places in the land: maps, the wheel, the ends of arenas and caves.
#pragma once

class ComponentTypes;

void AddPlaceScreenTypes(ComponentTypes& types);
