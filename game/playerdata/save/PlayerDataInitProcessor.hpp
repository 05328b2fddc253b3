// Makes the record ready to play with, once the services that add to a new one are there.
#pragma once

#include "game/config/IConfigService.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"

class PlayerDataInitProcessor
{
public:
    void Initialize() { _record->InitializePlayerData(_config->GetConfig()); }

private:
    Needed<PlayerDataService> _record;
    Needed<const IConfigService> _config;
};
