// The popups that have a class of their own, and their parts.
#pragma once

class ClassRegistry;
class ComponentTypes;

// The screens about the player's belongings.
void AddItemScreenTypes(ComponentTypes& types);
// The workshop and the notebook.
void AddCraftingScreenTypes(ComponentTypes& types, ClassRegistry& classes);
void AddShopScreenTypes(ComponentTypes& types, ClassRegistry& classes);
void AddScreenTypes(ComponentTypes& types, ClassRegistry& classes);
