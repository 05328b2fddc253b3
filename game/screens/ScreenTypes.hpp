// The popups that have a class of their own, and their parts.
#pragma once

class ClassRegistry;
class ComponentTypes;

// The screens about the player's belongings.
void AddItemScreenTypes(ComponentTypes& types);
void AddShopScreenTypes(ComponentTypes& types);
void AddScreenTypes(ComponentTypes& types, ClassRegistry& classes);
