#pragma once

class ClassRegistry;
class ComponentTypes;

void AddLocalizationTypes(ComponentTypes& types, ClassRegistry& classes);
