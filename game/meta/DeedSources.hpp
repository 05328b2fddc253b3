// The one list of what can happen in the game, and as which deed it counts: for game actions, for missions, or for
// both. A new kind of deed is a line here.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/meta/Deed.hpp"

class Config;
class EquipmentService;
struct AdventureData;
struct BuildingsData;
struct ProgressionData;
struct PurchaseData;

class DeedSources : public Owner
{
public:
    void Initialize();

private:
    void ListenToJourney();
    void ListenToLevels();
    void ListenToCreatures();
    void ListenToHome();
    void ListenToHero();
    void ListenToMoney();
    void ListenToItems();
    void ListenToGear();

    // `make` says which deed the event is; an empty one is none.
    template <class Event, class Make>
    void On(Make make)
    {
        _events->Listen<Event>(*this, [this, make](const Event& event) {
            if (const Deed deed = make(event); deed.gameAction != GameActionType::None || deed.task)
                _events->Raise(deed);
        });
    }

    Needed<const Config> _config;
    Needed<const AdventureData> _adventure;
    Needed<const BuildingsData> _buildings;
    Needed<ProgressionData> _progression;
    Needed<const PurchaseData> _purchases;
    Needed<EquipmentService> _equipment;
    Needed<EventManager> _events;
};
