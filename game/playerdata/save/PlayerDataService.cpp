#include "game/playerdata/save/PlayerDataService.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Outcome.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "game/playerdata/save/IRemoteStorage.hpp"
#include "game/playerdata/save/Migrations.hpp"
#include "game/playerdata/save/VersionService.hpp"

namespace
{
// The time of the save stands first in each record.
std::string_view WithoutTime(std::string_view record)
{
    return record.substr(std::min(record.find(','), record.size()));
}
} // namespace

PlayerDataService::PlayerDataService(const std::filesystem::path& folder) : _folder(folder), _file(folder / FileName) {}

// Whoever tries again while it is still under way waits for the same: no late answer may replace a record in play.
Promise<> PlayerDataService::Load()
{
    if (!_loading || _loading->IsRejected())
        _loading = LoadCopies();
    return *_loading;
}

Promise<> PlayerDataService::LoadCopies()
{
    const auto asked = OutcomeOf(*this, _remote->Read(RemotePath));
    const Outcome<std::optional<std::string>> answer = co_await asked;
    _isServerCopyKnown = answer.IsSuccessful();
    if (_isServerCopyKnown && *answer.result)
        ReadServerCopy(**answer.result);
    const FileRead read = ReadDeviceCopy();
    if (!read.aside.empty())
        _lostRecord = read.aside; // for good, even if this try fails
    if (!_isServerCopyKnown && !_copies.whole)
        std::rethrow_exception(answer.error);
    if (!_isServerCopyKnown)
        Log::Warning("He plays with the device's record. The server's cannot be read: {}", answer.GetReason());
    if (read.outcome == FileRead::Outcome::Failed)
        _lostRecord = _file.GiveUp();

    Copies copies = std::exchange(_copies, {});
    std::optional<PlayerData>& chosen = copies.whole ? copies.whole : copies.faulty;
    if (copies.whole && copies.faulty) // the faulty one may be the later
        chosen->purchaseData.TakeDebtsOf(copies.faulty->purchaseData);
    if (!copies.whole && copies.faulty)
        Log::Error("The player goes on with what could be read of his record. The faulty copies are kept.");

    _isNew = !chosen;
    if (!_isNew)
        _lostRecord.clear();
    _record = chosen ? std::move(*chosen) : PlayerData::MakeNew(_time->GetCurrentDateTimeUtc());
    const int version = _version->GetVersionCode();
    if (!_isNew && _record.versionCode != version)
        BackUp();
    if (_record.startVersionCode == 0)
        _record.startVersionCode = _record.versionCode ? _record.versionCode : version;
}

// Keeps the latest that is whole, and the latest that is not. Of two saved at once, the first.
bool PlayerDataService::Copies::Take(const std::string& text, const std::string& name)
{
    Problems problems(name);
    PlayerData part;
    std::optional<PlayerData> record = PlayerData::Read(text, problems, &part);
    const bool isWhole = record.has_value();
    if (!isWhole)
    {
        problems.Log();
        record = std::move(part);
    }
    if (record->versionCode == 0) // every record that was ever saved has one
    {
        Log::Error("{} holds no player's record.", name);
        return false;
    }
    std::optional<PlayerData>& latest = isWhole ? whole : faulty;
    if (!latest)
        latest = std::move(record);
    else
    {
        if (record->lastSaveTimeUtc > latest->lastSaveTimeUtc)
            std::swap(latest, record);
        latest->purchaseData.TakeDebtsOf(record->purchaseData);
    }
    return isWhole;
}

FileRead PlayerDataService::ReadDeviceCopy()
{
    const bool isOnServer = _copies.whole.has_value();
    const DateTime savedOnServer = isOnServer ? _copies.whole->lastSaveTimeUtc : DateTime();
    FileRead read = _file.Read([&](const std::string& text) { return _copies.Take(text, _file.GetPath().string()); });
    // The player went on elsewhere. If this device had played without a connection, that is still here to be asked for.
    if (read.IsFound() && isOnServer && _copies.whole->lastSaveTimeUtc == savedOnServer)
        if (const Failure failure = Files::Replace(_folder / ReplacedName, read.content))
            Log::Warning("The device's record gives way to the server's and is not kept: {}", *failure);
    return read;
}

void PlayerDataService::ReadServerCopy(const std::string& text)
{
    if (_copies.Take(text, RemotePath))
        return;
    const auto aside = _folder / "PlayerData.server.broken";
    if (const Failure failure = Files::Replace(aside, text))
        throw std::runtime_error("the server's copy of the record is broken and cannot be kept: " + *failure);
    Log::Error("The server's copy of the record is broken. It is kept as {}.", aside.string());
}

// It could not be read when play began, and is about to be written over. What was paid for in it is owed to the player.
Promise<> PlayerDataService::MeetServerCopy()
{
    if (_isServerCopyKnown)
        co_return;
    const auto asked = _remote->Read(RemotePath);
    const std::optional<std::string> text = co_await asked;
    if (Copies copies; text && copies.Take(*text, RemotePath))
        _record.purchaseData.TakeDebtsOf(copies.whole->purchaseData);
    if (const Failure failure = text ? Files::Replace(_folder / ReplacedName, *text) : Failure())
        throw std::runtime_error("what is there cannot be kept: " + *failure);
    _isServerCopyKnown = true;
}

// The player does not wait for it, and plays on if it fails: the copy on the device is made in any case.
void PlayerDataService::BackUp()
{
    if (const Failure failure = Files::Replace(_folder / BackupName, ToText()))
        Log::Warning("The old record is not backed up on the device: {}", *failure);
    _remote->Write(RemoteBackupPath, ToJson()).Catch(*this, [](const std::exception_ptr& error) {
        Log::Warning("The old record is not backed up on the server: {}", ErrorText(error));
    });
}

void PlayerDataService::InitializePlayerData(const Config& config)
{
    const int version = _version->GetVersionCode();
    if (!_isNew && _record.versionCode < version)
    {
        PlayerData next = _record;
        if (next.versionCode < ProgressWipeVersionCode)
        {
            next.Wipe(_time->GetCurrentDateTimeUtc());
            next.progressionData.shouldGrantProgressWipeCompensationGift = true;
            Migrations::TurnOffersIntoRewards(next, config);
            _isNew = true;
        }
        else
            Migrations::Apply(next, config, version);
        _record = std::move(next);
    }
    _record.versionCode = std::max(_record.versionCode, version);
    if (std::exchange(_isNew, false))
        playerBegins.Notify();
    ++_record.progressionData.gameSessionsNumber;
    _isInitialized = true;
}

// A player may rest for hours: then only the time would be another.
void PlayerDataService::SaveLocal()
{
    if (!_isInitialized)
        return;
    StampTime();
    _record.ToJson(Layout::Indented, _current);
    if (!_hasFailed && WithoutTime(_current) == WithoutTime(_saved))
        return;
    _saved.swap(_current);
    WriteSaved().IgnoreErrors();
}

Promise<> PlayerDataService::SaveToDevice()
{
    if (!_isInitialized)
        return Promise<>::Rejected("there is no record yet");
    StampTime();
    _record.ToJson(Layout::Indented, _saved);
    return WriteSaved();
}

Promise<> PlayerDataService::WriteSaved()
{
    return _file.Save(*_worker, *this, ++_saves, _saved)
        .Then(*this, [this] { TellSuccess(); })
        .Catch(*this, [this](const std::exception_ptr& error) { TellFailure(ErrorText(error)); });
}

bool PlayerDataService::SaveLocalNow()
{
    if (!_isInitialized)
        return false;
    StampTime();
    _record.ToJson(Layout::Indented, _saved);
    const Failure failure = _file.SaveNow(++_saves, _saved);
    failure ? TellFailure(*failure) : TellSuccess();
    return !failure;
}

void PlayerDataService::SaveRemote()
{
    _hasNews = _isInitialized;
    if (_hasNews && !_isUploading)
        Upload().IgnoreErrors();
}

// One at a time, so that none overtakes another; then the newest state, if there was news meanwhile.
Promise<> PlayerDataService::Upload()
{
    _isUploading = true;
    while (std::exchange(_hasNews, false))
    {
        try
        {
            const Promise<> met = MeetServerCopy();
            co_await met;
            StampTime();
            const Promise<> written = _remote->Write(RemotePath, ToJson());
            co_await written;
        }
        catch (const std::exception& error)
        {
            Log::Warning("The record is not saved on the server: {}", error.what());
        }
    }
    _isUploading = false;
}

std::string PlayerDataService::ToJson() const
{
    return _record.ToJson(Layout::Compact);
}

std::string PlayerDataService::ToText() const
{
    return _record.ToJson(Layout::Indented);
}

// Later than the save before it, even if the device's clock was set back: else an older copy would pass for the newer.
void PlayerDataService::StampTime()
{
    _record.lastSaveTimeUtc = std::max(_time->GetCurrentDateTimeUtc(), _record.lastSaveTimeUtc + TimeSpan{1});
}

void PlayerDataService::TellFailure(const std::string& reason)
{
    Log::Error("The record is not saved on the device: {}", reason);
    if (!std::exchange(_hasFailed, true))
        _events->Raise(PlayerDataNotSavedEvent{reason});
}

void PlayerDataService::TellSuccess()
{
    if (std::exchange(_hasFailed, false))
        _events->Raise(PlayerDataSavedAgainEvent());
}
