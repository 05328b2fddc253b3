// The drawing components of the world, for its types.
#pragma once

class ComponentTypes;

void AddRenderTypes(ComponentTypes& types);
