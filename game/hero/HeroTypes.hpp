// The hero's components.
#pragma once

class ComponentTypes;

void AddHeroTypes(ComponentTypes& types);
