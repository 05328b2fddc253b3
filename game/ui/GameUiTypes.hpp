#pragma once

class ComponentTypes;

void AddGameUiTypes(ComponentTypes& types);
