// Counts a row of the game actions as if it had happened.
#pragma once

#include "game/debug/Cheat.hpp"
#include "game/meta/GameActionsService.hpp"

class TriggerGameActionCheat : public FieldButtonCheat
{
public:
    TriggerGameActionCheat() : FieldButtonCheat("game_action_id") {}

    std::string GetText() const override { return "Trigger Game Action"; }
    bool Execute() override { return _actions->TriggerGameAction(GetFieldText()); }

private:
    Needed<GameActionsService> _actions;
};
