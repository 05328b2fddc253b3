// All stand-ins for a phone's services, bound as the interfaces that the game asks. They need the application's scope.
#pragma once

#include <filesystem>

class Scope;

// They keep what they write, for people to read, in that folder.
void BindSandbox(Scope& scope, const std::filesystem::path& folder);
