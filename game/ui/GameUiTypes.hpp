#pragma once

class ClassRegistry;
class ComponentTypes;

void AddGameUiTypes(ComponentTypes& types, ClassRegistry& classes);
