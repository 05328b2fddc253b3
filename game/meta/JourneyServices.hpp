// What counts the player's deeds and opens the next thing: levels, game actions, features and missions, bound in one go
// for the game and the tests. It needs his belongings.
#pragma once

class Scope;

void BindJourney(Scope& scope);
