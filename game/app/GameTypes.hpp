// All component and settings classes of the game, for templates, scenes and settings to name. Each folder adds its own.
#pragma once

class ClassRegistry;
class ComponentTypes;

void AddGameTypes(ComponentTypes& types, ClassRegistry& classes);
