// Popups can be tried out without playing up to them: what they are told is then written as JSON, in a scene such as
// SamplePopups (OpenPopupButton) or in a file for `drive`.
#pragma once

#include "game/contracts/ids/PopupId.hpp"

#include <any>
#include <string_view>

class Problems;
class Templates;

// What the popup of that id asks for. Without a text, all is as its record has it by itself.
std::any ReadPopupPayload(Templates& templates, PopupId popup, std::string_view json, Problems& problems);
