#pragma once

#include "game/playerdata/save/IRemoteStorage.hpp"
#include "game/services/server/NakamaUserPropertiesService.hpp"

class ServerStorage : public IRemoteStorage
{
public:
    Promise<std::optional<std::string>> Read(std::string path) override { return _properties->Read(std::move(path)); }
    Promise<> Write(std::string path, std::string text) override
    {
        return _properties->Update(std::move(path), std::move(text));
    }

private:
    Needed<NakamaUserPropertiesService> _properties;
};
