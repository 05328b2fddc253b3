// Texts that the game server keeps for each player under a path such as "user/PlayerData", and what it is told about
// the player.
//
// Every promise is rejected if the call did not do its work. For a read that matters most: "nothing is stored" resolves
// with nothing, "it could not be read" rejects, and who takes the second for the first overwrites the player's record.
#pragma once

#include "game/services/server/NakamaAuthenticationService.hpp"

enum class ReadPermission
{
    NoRead,
    OwnerRead,
    PublicRead
};

enum class WritePermission
{
    NoWrite,
    OwnerWrite
};

class NakamaUserPropertiesService : public Owner
{
public:
    // The text is JSON.
    Promise<> Update(std::string path, std::string text, ReadPermission read = ReadPermission::OwnerRead,
                     WritePermission write = WritePermission::OwnerWrite);
    // Without a user id, the player's own.
    Promise<std::optional<std::string>> Read(std::string path, std::string userId = {});
    Promise<> Delete(std::string collection, std::string key);

    Promise<> UpdateCountry();
    // A JSON object of whatever offers and tests are aimed by.
    Promise<> AddTargetingParameters(std::string parameters);

private:
    Promise<> Call(std::string name, std::optional<std::string> payload);

    Needed<NakamaAuthenticationService> _server;
};
