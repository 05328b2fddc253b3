// The components of the user interface, for the world's list of classes.
#pragma once

class ComponentTypes;

void AddUiTypes(ComponentTypes& types);
