// The components and settings of levels and their actors.
#pragma once

class ClassRegistry;
class ComponentTypes;

void AddLevelTypes(ComponentTypes& types, ClassRegistry& classes);
