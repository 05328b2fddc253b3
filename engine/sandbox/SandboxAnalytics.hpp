// Counts the game's events on this machine: in the journal, for people to read, and beside it the player's properties
// as they went with the latest event.
#pragma once

#include "engine/platform/SavedFile.hpp"
#include "engine/platform/phone/IAnalyticsProvider.hpp"

class EventJournal;

class SandboxAnalytics : public IAnalyticsProvider, public Owner
{
public:
    explicit SandboxAnalytics(std::filesystem::path properties) : _file(std::move(properties)) {}

    void Start(Settings settings) override { _settings = std::move(settings); }
    void LogEvent(const std::string& name, const EventData& data, const EventData& user) override;
    void LogRevenue(const std::string& productId, int quantity, double priceInDollars) override;
    void Upload() override;

private:
    SavedFile _file;
    std::uint64_t _uploads = 0;
    Settings _settings;
    EventData _user;
    Needed<EventJournal> _journal;
    Needed<Worker> _worker;
};
