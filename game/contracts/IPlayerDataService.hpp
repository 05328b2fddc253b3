// The player's record: all he has earned, read at the start and saved as the game goes on.
//
//     Needed<AdventureData> _record;                                // a member of who needs that part of it
//     AddOnce(_record->shortcutGatesOpen, id);                      // read and changed in place, saved soon after
//
// Services change only what is theirs, and say so with an event. Who only reads needs it const.
#pragma once

#include "engine/base/Promise.hpp"
#include "engine/base/Signal.hpp"

struct PlayerData;

class IPlayerDataService
{
public:
    virtual ~IPlayerDataService() = default;

    // The same object for as long as the game runs.
    virtual PlayerData& GetPlayerData() = 0;
    // From then on the record is what the player plays with: complete, and brought up to this version of the game.
    virtual bool IsPlayerDataInitialized() const = 0;

    // Raised for a new player, and for one who starts over: services add what he begins with. To be listened to from
    // Construct on.
    Signal<> playerBegins;

    // Both write all of it, as it is now, off the main thread. The device's copy is left alone if nothing has changed.
    virtual void SaveLocal() = 0;
    virtual void SaveRemote() = 0;
    // As SaveLocal, for who must know: settles once it is on the device, and is rejected if it could not be written.
    virtual Promise<> SaveToDevice() = 0;
    // For the last moments, when nothing may be left to be done later. False if it could not be written.
    virtual bool SaveLocalNow() = 0;
};

// The record could not be written to the device: it is full, or broken. Said once until a save succeeds again.
struct PlayerDataNotSavedEvent
{
    std::string reason;
};

// It could be written again.
struct PlayerDataSavedAgainEvent
{
};
