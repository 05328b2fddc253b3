// Notes in the journal what it is told.
#pragma once

#include "engine/base/Needed.hpp"
#include "engine/platform/phone/IAudienceProvider.hpp"
#include "engine/sandbox/EventJournal.hpp"

class SandboxAudience : public IAudienceProvider
{
public:
    void TrackEvent(const std::string& name, const EventData& data) override
    {
        EventData noted = data;
        noted["to"] = "audience";
        _journal->Write(name, noted);
    }

private:
    Needed<EventJournal> _journal;
};
