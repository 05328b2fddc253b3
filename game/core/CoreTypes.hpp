#pragma once

class ComponentTypes;

void AddCoreTypes(ComponentTypes& types);
