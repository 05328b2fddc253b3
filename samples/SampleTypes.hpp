#pragma once

class ComponentTypes;

void AddSampleTypes(ComponentTypes& types);
