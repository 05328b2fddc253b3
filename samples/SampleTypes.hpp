#pragma once

class ClassRegistry;
class ComponentTypes;

void AddSampleTypes(ComponentTypes& types, ClassRegistry& classes);
