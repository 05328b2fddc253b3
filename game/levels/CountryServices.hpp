// What holds for the places of the land: their prices, the caves, the stone gate, the coach and the wheel, bound in one
// go. It needs the player's belongings and whoever loads levels.
#pragma once

class Scope;

void BindCountry(Scope& scope);
