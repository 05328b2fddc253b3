#include "engine/sandbox/SandboxAnalytics.hpp"

#include "engine/base/Log.hpp"
#include "engine/sandbox/EventJournal.hpp"

void SandboxAnalytics::LogEvent(const std::string& name, const EventData& data, const EventData& user)
{
    if (_settings.isTalkative)
        Log::Info("Statistics: {}.", name);
    _journal->Write(name, data);
    _user = user;
}

void SandboxAnalytics::LogRevenue(const std::string& productId, int quantity, double priceInDollars)
{
    EventData data;
    data["product"] = productId;
    data["quantity"] = std::int64_t(quantity);
    data["dollars"] = priceInDollars;
    _journal->Write("REVENUE", data);
}

void SandboxAnalytics::Upload()
{
    std::string text = "user: " + _settings.userId + "\n";
    for (const auto& [name, value] : _user)
        text += name + ": " + ToText(value) + "\n";
    _journal->Flush();
    _file.Save(*_worker, *this, ++_uploads, std::move(text)).Catch(*this, [](const std::exception_ptr& error) {
        Log::Warning("The player's properties are not noted: {}", ErrorText(error));
    });
}
