// The creatures and things that the hero meets, and what the creatures do.
#pragma once

class ClassRegistry;
class ComponentTypes;

void AddWorldTypes(ComponentTypes& types, ClassRegistry& classes);
