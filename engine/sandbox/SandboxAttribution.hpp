// Names the campaign of the settings as the one that brought the player here, when the script lets it, and notes in the
// journal what the campaign is told.
#pragma once

#include "engine/base/Needed.hpp"
#include "engine/platform/phone/IAttributionProvider.hpp"

class EventJournal;
class PhoneScript;

class SandboxAttribution : public IAttributionProvider
{
public:
    void Start(const Settings& settings, IAttributionListener& listener) override;
    void TrackEvent(const std::string& token, const std::map<std::string, std::string>& parameters) override;
    void TrackAdRevenue(const AdImpression& impression) override;

private:
    AttributionLogLevel _logLevel = AttributionLogLevel::Verbose;
    Needed<EventJournal> _journal;
    Needed<PhoneScript> _script;
};
