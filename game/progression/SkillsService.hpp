// What the hero, his mule and his winter gear have learned. Each skill has ten levels or so; the next one is for money,
// once the hero's own level allows it. The skills stand on tabs, which open one after another.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Signal.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Payment.hpp"
#include "game/contracts/ids/HeroIds.hpp"

class Config;
class IGameActionsService;
class IPlayerJourney;
class LevelProgressionService;
struct CurrencyChangedEvent;
struct GameActionTriggeredEvent;
struct ProgressionData;
struct SkillLevelRow;
struct StatModifier;

// Other skills than before may be had now: the purse or the tabs have changed.
struct SkillLevelUpReadyChangedEvent
{
};

class SkillsService : public Owner
{
public:
    void Initialize();

    // The hero's own skills count from then on.
    bool WereSkillsIntroduced() const { return _features->IsUnlocked(Feature::Skills); }
    Signal<SkillId> skillUnlocked;

    // --- a skill
    const std::vector<SkillId>& GetAllSkills() const { return _skills; }
    std::vector<SkillId> GetSkills(SkillsPopupTab tab) const;
    SkillsPopupTab GetTab(SkillId skill) const; // None for one that the game does not have
    int GetCurrentLevel(SkillId skill) const;
    int GetMaxLevel(SkillId skill) const;
    // Null outside of its levels.
    const SkillLevelRow* FindLevel(SkillId skill, int level) const;
    const SkillLevelRow* FindCurrentLevel(SkillId skill) const { return FindLevel(skill, GetCurrentLevel(skill)); }
    bool IsUnlocked(SkillId skill) const;
    // What it does for the hero now; null if nothing.
    const StatModifier* FindStatModifier(SkillId skill) const;

    // --- its next level
    Terms GetLevelUpTerms(SkillId skill) const;
    Refusal CanLevelUp(SkillId skill) const { return _payments->CanPay(GetLevelUpTerms(skill)); }
    Refusal LevelUp(SkillId skill);
    // On the tabs that are open.
    bool IsAnyLevelUpReady() const;
    bool IsAnyLevelUpReady(SkillsPopupTab tab) const;

    // Whatever it takes.
    bool IsAnyLeftToLearn() const;

    bool IsTabActive(SkillsPopupTab tab) const;

    // --- what the player has not looked at yet
    bool IsNew(SkillId skill) const;
    bool IsAnyNew() const; // on the tabs that are open
    bool IsAnyNew(SkillsPopupTab tab) const;
    void ClearNew(SkillsPopupTab tab);

    // The one that the mission wants learned, or None.
    SkillId GetSkillOfTask() const;
    // The same, until he has learned one of its tab.
    SkillId GetSkillToIntroduce() const;

private:
    void AddSkills();
    void AddLevel(SkillId skill);
    void Announce(SkillId skill);
    void UnlockTab(SkillsPopupTab tab);
    void OnFeatureUnlocked(const FeatureUnlockedEvent& event);
    void OnExperienceChanged(const ExperienceChangedEvent& event);
    void OnGameAction(const GameActionTriggeredEvent& event);
    void OnCurrencyChanged(const CurrencyChangedEvent&) { _events->Raise(SkillLevelUpReadyChangedEvent()); }

    Needed<const Config> _config;
    Needed<ProgressionData> _record;
    Needed<LevelProgressionService> _levels;
    Needed<IPaymentService> _payments;
    Needed<IGameActionsService> _actions;
    Needed<IFeatures> _features;
    Needed<const IPlayerJourney> _journey;
    Needed<EventManager> _events;

    std::vector<SkillId> _skills; // that this game has, in the order of its screen
};
