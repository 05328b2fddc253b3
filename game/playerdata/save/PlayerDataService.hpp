// Keeps the player's record: of the copy on the device and the one on the game server, the later one is played with,
// and both are written again as the game goes on.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/platform/SavedFile.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/IPlayerRecord.hpp"
#include "game/playerdata/record/PlayerData.hpp"

class Config;
class IRemoteStorage;
class ITimeProviderService;
class VersionService;

class PlayerDataService : public IPlayerDataService, public IPlayerRecord, public Owner
{
public:
    static constexpr const char* FileName = "PlayerData.dat";
    static constexpr const char* RemotePath = "user/PlayerData";
    // Where the record goes as it was before another version of the game plays with it.
    static constexpr const char* BackupName = "PlayerDataMigrationBackup.dat";
    static constexpr const char* RemoteBackupPath = "user/PlayerDataMigrationBackup";
    // The copy that gave way: the device's, where a later one came from the server, or the server's, where it could not
    // be read when play began.
    static constexpr const char* ReplacedName = "PlayerDataReplaced.dat";
    // Older records start over, with a gift and what was bought for real money.
    static constexpr int ProgressWipeVersionCode = 1500;

    explicit PlayerDataService(const std::filesystem::path& folder);

    // A step of the start. One copy is enough. Without any it is rejected if the server's could not be read: he would
    // begin anew, though he may have a record there.
    Promise<> Load();
    // Where the device's record lies now if nobody could read it and he therefore begins anew. Else empty.
    const std::filesystem::path& GetLostRecord() const { return _lostRecord; }
    // Once the balance and all who listen to playerBegins are there.
    void InitializePlayerData(const Config& config);

    PlayerData& GetPlayerData() override { return _record; }
    bool IsPlayerDataInitialized() const override { return _isInitialized; }
    void SaveLocal() override;
    Promise<> SaveToDevice() override;
    void SaveRemote() override;
    bool SaveLocalNow() override;
    std::string ToJson() const override;

private:
    struct Copies
    {
        std::optional<PlayerData> whole, faulty;
        bool Take(const std::string& text, const std::string& name);
    };

    std::string ToText() const; // for the file, in lines
    Promise<> LoadCopies();
    FileRead ReadDeviceCopy();
    void ReadServerCopy(const std::string& text);
    Promise<> MeetServerCopy();
    void BackUp();
    Promise<> WriteSaved();
    Promise<> Upload();
    void StampTime();
    void TellFailure(const std::string& reason);
    void TellSuccess();

    const std::filesystem::path _folder;
    SavedFile _file;
    std::uint64_t _saves = 0;
    std::string _saved; // what was last given to the device, and what there is now
    std::string _current;
    PlayerData _record;
    std::optional<Promise<>> _loading;
    Copies _copies; // until one is chosen: what a first try found of them may be set aside at the next
    std::filesystem::path _lostRecord;
    bool _isServerCopyKnown = false; // nothing is written over it before
    bool _isNew = false;
    bool _isInitialized = false;
    bool _isUploading = false;
    bool _hasNews = false; // since the upload that is under way
    bool _hasFailed = false;

    Needed<IRemoteStorage> _remote;
    Needed<Worker> _worker;
    Needed<const ITimeProviderService> _time;
    Needed<const VersionService> _version;
    Needed<EventManager> _events;
};
