#pragma once

class ComponentTypes;

void AddPhysicsTypes(ComponentTypes& types);
