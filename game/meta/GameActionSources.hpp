// Tells the game actions of everything that can be one: what it was, about what, and how much of it there is by now.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/meta/GameActionsService.hpp"

class Config;
struct AdventureData;
struct BuildingsData;
struct ProgressionData;
struct PurchaseData;

class GameActionSources : public Owner
{
public:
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

    Needed<const Config> _config;
    Needed<const AdventureData> _adventure;
    Needed<const BuildingsData> _buildings;
    Needed<ProgressionData> _progression;
    Needed<const PurchaseData> _purchases;
    Needed<EquipmentService> _equipment;
    Needed<GameActionsService> _actions;
    Needed<EventManager> _events;
};
