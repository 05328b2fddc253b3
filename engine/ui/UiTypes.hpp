// The components of the user interface, for the world's list of classes.
#pragma once

class ClassRegistry;
class ComponentTypes;

void AddUiTypes(ComponentTypes& types);
// The settings assets that state their looks.
void AddUiStyles(ClassRegistry& classes);
