#pragma once

class ClassRegistry;
class ComponentTypes;

void AddCoreTypes(ComponentTypes& types, ClassRegistry& classes);
