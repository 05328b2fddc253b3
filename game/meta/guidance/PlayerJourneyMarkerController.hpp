// Leads the player to the nearest thing that his first steps or his mission ask for: an animal to rope, the yard once
// enough are on the rope, somebody to hunt, something to gather or whoever carries it. The compass shows it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/ScreenTransitions.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"
#include "game/meta/guidance/NearestTarget.hpp"

class CattleEntity;
class Clocks;
class GameplayManagementService;
class HintTutorialService;
class LootService;
class NonPlayerEntity;
class PathFinder;
class PlayerJourneyService;
class TrailhandEntity;
struct PlayerTaskRow;

class PlayerJourneyMarkerController : public Owner
{
public:
    static constexpr double UpdateRate = 1; // seconds of play from one search to the next

    void Construct(const HintTutorialService& tutorial, const PlayerJourneyService& journey,
                   const GameplayManagementService& gameplay, const LootService& loot, const PathFinder& paths,
                   const Clocks& clocks, LocationMarkerService& markers, EventManager& events);
    void Tick();

private:
    using Candidates = std::vector<TargetCandidate>;

    void LeadTo(GameObject* target);
    Candidates FindCandidates(const TrailhandEntity& hero) const;
    Candidates FindForTutorial(const TrailhandEntity& hero) const;
    Candidates FindForHerding(const TrailhandEntity& hero, const PlayerTaskInfo& task) const;
    Candidates FindCattle(const std::function<bool(const CattleEntity&)>& isWanted) const;
    Candidates FindYards() const;
    Candidates FindHunters(const std::function<bool(const NonPlayerEntity&)>& isWanted) const;
    Candidates FindPrey(const PlayerTaskRow& task) const;
    Candidates FindCarriers(const PlayerTaskRow& task) const;
    Candidates FindSources(const TrailhandEntity& hero, const PlayerTaskRow& task) const;

    const HintTutorialService* _tutorial = nullptr;
    const PlayerJourneyService* _journey = nullptr;
    const GameplayManagementService* _gameplay = nullptr;
    const LootService* _loot = nullptr;
    const PathFinder* _paths = nullptr;
    const Clocks* _clocks = nullptr;
    LocationMarkerService* _markers = nullptr;

    const std::shared_ptr<TargetLocationMarkerData> _marker =
        std::make_shared<TargetLocationMarkerData>(TargetLocationMarkerData{.showDirection = true});
    Hold _shown;
    double _lastUpdateTime = 0; // game time
    bool _isToBeRefreshed = false;
};
