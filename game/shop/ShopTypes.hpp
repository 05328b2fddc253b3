#pragma once

class ClassRegistry;

void AddShopTypes(ClassRegistry& classes);
