#pragma once

class ClassRegistry;
class ComponentTypes;

void AddDebugTypes(ComponentTypes& types, ClassRegistry& classes);
