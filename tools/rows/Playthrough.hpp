// The journey from the first turkey to the last mission, as the rows allow it.
#pragma once

#include "tools/rows/Rancher.hpp"

class Playthrough
{
public:
    explicit Playthrough(const Config& config);

    struct Mission
    {
        const JourneyMissionRow* row;
        double finished = 0; // seconds of play
        int level = 0;
        std::vector<std::pair<std::string_view, double>> spent; // on what, the longest first
    };
    // What a player has after each hour.
    struct Hour
    {
        std::string mission; // the last one finished
        int level = 0;
        double coinsByHand = 0; // a minute
        double coinsByRanch = 0;
        double ropingShare = 0; // of all coins that came in, from whatever
        double drag = 0;
        double rope = 0;
        double damage = 0;
        double health = 0;
        int gearScore = 0;
        std::string belongings;
        std::vector<std::string> news;
        std::string foe; // the hardest
        double foeDamage = 0;
    };

    const std::vector<Mission>& GetMissions() const { return _missions; }
    const std::vector<Hour>& GetHours() const { return _hours; }
    const Rancher& GetPlayer() const { return _player; }
    // The hero level at which that zone opened, or the last one if it never did.
    int GetLevelOf(int zone) const
    {
        return std::size_t(zone) < _zoneLevels.size() ? _zoneLevels[std::size_t(zone)] : _player.hero.GetLevel();
    }
    // Why nobody can get on, and at which mission, if they came to any; nothing if the journey has an end.
    const std::string& GetReason() const { return _reason; }
    const JourneyMissionRow* GetStuckAt() const { return _stuckAt; }

private:
    void Begin();
    void Do(const PlayerTaskRow& task);
    void Catch(const PlayerTaskRow& task);
    void Complete(const GameActionRow& action);
    void BeatBoss(const BossAreaRow& area);
    void NoteZones();
    void NoteHours(const std::string& mission);

    const Config& _config;
    Rancher _player;
    std::vector<Mission> _missions;
    std::vector<Hour> _hours;
    std::vector<int> _zoneLevels;
    double _handBefore = 0, _ranchBefore = 0, _ropingBefore = 0, _coinsBefore = 0;
    const JourneyMissionRow* _stuckAt = nullptr;
    std::string _reason;
};
