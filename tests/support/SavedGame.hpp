// A record in a folder, as the game loads and saves it, from one start to the next.
#pragma once

#include "engine/base/Scope.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/platform/Device.hpp"
#include "game/config/Config.hpp"
#include "game/config/ConfigTables.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"
#include "game/playerdata/save/VersionService.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/RemoteStorage.hpp"

class SavedGame
{
public:
    explicit SavedGame(std::filesystem::path folder) : _folder(std::move(folder)) {}
    ~SavedGame() { scope.reset(); }

    // As after a start of the game, in that version. False if the record could not be loaded.
    bool Start(const char* gameVersion = "0.27.0")
    {
        scope.reset();
        _device = std::make_unique<DesktopDevice>(Product{"Test", gameVersion});
        scope = std::make_unique<Scope>();
        scope->BindExisting<Worker>(main.worker);
        scope->BindExisting<Clocks>(main.clocks);
        scope->BindExisting<IDevice>(*_device);
        scope->BindExisting<IRemoteStorage>(remote);
        scope->Bind<EventManager>();
        scope->Bind<TimeProviderService, ITimeProviderService>();
        scope->Bind<VersionService>();
        scope->Make<PlayerDataService>(_folder);
        scope->Compose();
        Record().playerBegins.Listen(Record(), [this] { ++begins; });
        if (main.Await(Record().Load()).IsRejected())
            return false;
        Record().InitializePlayerData(_config);
        return true;
    }

    PlayerDataService& Record() { return scope->Get<PlayerDataService>(); }
    std::int64_t& Coins() { return Record().GetPlayerData().progressionData.currencies[Currency::Coins]; }
    // Until all that was asked for is on the disk.
    void Settle() { main.Await(main.calls.Wait(Clock::Real, 1)); }

    MainThread main;
    TestStorage remote;
    std::unique_ptr<Scope> scope;
    int begins = 0;

private:
    const std::filesystem::path _folder;
    const Config _config{ConfigTables()};
    std::unique_ptr<IDevice> _device;
};
