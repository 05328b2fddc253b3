#pragma once

class ComponentTypes;

void AddWorldSoundTypes(ComponentTypes& types);
