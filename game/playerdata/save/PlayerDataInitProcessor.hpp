// Makes the record ready to play with, once the services that add to a new one are there.
#pragma once

#include "game/config/IConfigService.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"

class PlayerDataInitProcessor
{
public:
    void Construct(PlayerDataService& record, IConfigService& config)
    {
        _record = &record;
        _config = &config;
    }
    void Initialize() { _record->InitializePlayerData(_config->GetConfig()); }

private:
    PlayerDataService* _record = nullptr;
    const IConfigService* _config = nullptr;
};
