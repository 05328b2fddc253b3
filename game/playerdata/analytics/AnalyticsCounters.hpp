// Keeps the lifetime counts of the record by what is said in the game. Whoever does something of which nothing is said
// counts it himself: record.analyticsData[AnalyticsCounter::SprintUsedOverall] += 1.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/playerdata/record/AnalyticsData.hpp"

class IPlayerDataService;

class AnalyticsCounters : public Owner
{
public:
    void Construct(IPlayerDataService& record, EventManager& events);

private:
    AnalyticsData& Data() const;
    void Add(AnalyticsCounter counter, std::int64_t amount = 1) const;
    template <class Event>
    void Count(AnalyticsCounter counter)
    {
        _events->Listen<Event>(*this, [this, counter](const Event&) { Add(counter); });
    }
    void CountMoney();
    void CountRewards();
    void CountItems();
    void CountScreens();
    void CountExperience();

    IPlayerDataService* _record = nullptr;
    EventManager* _events = nullptr;
};
