// All that the engine itself gives to templates and scenes.
#pragma once

class ClassRegistry;
class ComponentTypes;

void AddEngineTypes(ComponentTypes& types, ClassRegistry& classes);
