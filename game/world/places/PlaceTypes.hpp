// All that stands in the land and can be used, opened or fought for.
#pragma once

class ComponentTypes;

void AddPlaceTypes(ComponentTypes& types);
