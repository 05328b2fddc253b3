// Tells the game actions of everything that can be one: what it was, about what, and how much of it there is by now.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/meta/GameActionsService.hpp"

class GameActionSources : public Owner
{
public:
    void Construct();
    void Initialize();

private:
    void ListenToJourney();
    void ListenToLevels();
    void ListenToCreatures();
    void ListenToHome();
    void ListenToMoney();
    void ListenToItems();

    // `make` says as which deed the event counts.
    template <class Event, class Make>
    void Count(Make make)
    {
        _events->Listen<Event>(*this,
                               [this, make](const Event& event) { _actions->CheckDefinedGameAction(make(event)); });
    }

    const Config* _config = nullptr;
    Needed<IConfigService> _balance;
    Needed<IPlayerDataService> _record;
    Needed<EquipmentService> _equipment;
    Needed<GameActionsService> _actions;
    Needed<EventManager> _events;
};
