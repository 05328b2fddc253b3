#pragma once

class ClassRegistry;

void AddServerTypes(ClassRegistry& classes);
