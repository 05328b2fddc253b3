// The components of this folder, for the world that uses them.
#pragma once

class ComponentTypes;

void AddMotionTypes(ComponentTypes& types);
