// The popups that have a class of their own, and their parts.
#pragma once

class ClassRegistry;
class ComponentTypes;

void AddScreenTypes(ComponentTypes& types, ClassRegistry& classes);
