// The keys of a keyboard that the game knows, by the names that files and scripts use. Left and right Shift, Control
// and Alt are one key each; Back is Escape, and the phone's own button.
#pragma once

#include "engine/base/EnumNames.hpp"

DEFINE_ENUM(Key, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Digit0, Digit1, Digit2,
            Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
            Up, Down, Left, Right, Home, End, PageUp, PageDown, Space, Enter, Tab, Backspace, Delete, Back, Shift,
            Control, Alt);
