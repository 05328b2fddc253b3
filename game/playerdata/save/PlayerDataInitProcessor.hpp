// Makes the record ready to play with, once the services that add to a new one are there.
#pragma once

#include "game/config/Config.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"

class PlayerDataInitProcessor
{
public:
    void Initialize() { _record->InitializePlayerData(*_config); }

private:
    Needed<PlayerDataService> _record;
    Needed<const Config> _config;
};
