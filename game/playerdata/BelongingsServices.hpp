// What a player owns and how it changes hands, bound in one go for the game, the tests and the gallery. It needs the
// balance, the record and somebody who shows videos, and hands out the balance and each part of the record by itself.
#pragma once

class Scope;

void BindBelongings(Scope& scope);
