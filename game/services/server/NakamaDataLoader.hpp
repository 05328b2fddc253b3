// Gets the balance document: from the game server, or the last good one from there, or the copy that the game ships.
//
// Whoever needs it says of each candidate whether it will do. Only a document that did is kept for the next start, so a
// bad one cannot lock anybody out.
#pragma once

#include "engine/platform/Device.hpp"
#include "game/services/server/GameConfigurationTracker.hpp"
#include "game/services/server/NakamaAuthenticationService.hpp"

class NakamaDataLoader : public Owner
{
public:
    // Puts the document into use, or says why it cannot be used and leaves everything as it is.
    using Accept = std::function<Failure(const std::string& document, const std::string& variant)>;

    // The cache is a file of its own beside the preferences, for it is large. The built-in copy is a folder of tables.
    NakamaDataLoader(std::filesystem::path cache, std::filesystem::path builtIn);

    // Resolves when a document was accepted; rejected only if not even the built-in one was.
    Promise<> Load(Accept accept);

private:
    struct Response;

    Promise<std::optional<Response>> Ask();
    bool UseResponse(const Response& response, const Accept& accept);
    bool UseCache(const Accept& accept);
    Failure UseBuiltIn(const Accept& accept);
    void Keep(const std::string& document, const std::string& checksum, const std::string& variant,
              const std::string& test);

    Preferences _cache;
    const std::filesystem::path _builtIn;
    Needed<NakamaAuthenticationService> _server;
    Needed<GameConfigurationTracker> _tracker;
    Needed<const IDevice> _device;
};
