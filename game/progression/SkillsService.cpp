#include "game/progression/SkillsService.hpp"

#include "engine/base/LogOnce.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Journey.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/progression/LevelProgressionService.hpp"

namespace
{
// The hero's own tab is always open. The others wait for a game action.
std::string FeatureSettings::* FindTrigger(SkillsPopupTab tab)
{
    switch (tab)
    {
    case SkillsPopupTab::Companion:
        return &FeatureSettings::unlockMuleTrigger;
    case SkillsPopupTab::Cold:
        return &FeatureSettings::unlockColdSkillsTrigger;
    default:
        return nullptr;
    }
}
} // namespace

void SkillsService::Initialize()
{
    AddSkills();
    _events->AddListener<&SkillsService::OnCurrencyChanged>(this);
    _events->AddListener<&SkillsService::OnExperienceChanged>(this);
    _events->AddListener<&SkillsService::OnFeatureUnlocked>(this);
    _events->AddListener<&SkillsService::OnGameAction>(this);
    _events->Raise(SkillLevelUpReadyChangedEvent());
}

// Everybody stands on the first level of each. Levels that the balance has lost stay in the record: it may be an old
// one, for this start only.
void SkillsService::AddSkills()
{
    for (const SkillLevelRow& row : _config->skillLevels)
    {
        const bool isLeftOut = row.skillId == SkillId::Endurance && !_config->featureSettings.sprintActive;
        if (!isLeftOut)
            AddOnce(_skills, row.skillId);
    }
    for (const SkillId skill : _skills)
    {
        int& level = _record->skillsLevels[skill];
        level = std::max(level, 1);
    }
    for (const auto& [skill, level] : _record->skillsLevels)
        if (!Contains(_skills, skill) && skill != SkillId::Endurance)
            Log::WarningOnce("The balance has no skill {} any more. Its level waits in the record.", TextOf(skill));
}

// --- a skill

std::vector<SkillId> SkillsService::GetSkills(SkillsPopupTab tab) const
{
    std::vector<SkillId> skills = _skills;
    std::erase_if(skills, [&](SkillId skill) { return GetTab(skill) != tab; });
    return skills;
}

SkillsPopupTab SkillsService::GetTab(SkillId skill) const
{
    const SkillLevelRow* const first = FindLevel(skill, 1);
    return first ? first->skillsPopupTab : SkillsPopupTab::None;
}

int SkillsService::GetCurrentLevel(SkillId skill) const
{
    return std::min(_record->skillsLevels.Get(skill), GetMaxLevel(skill));
}

int SkillsService::GetMaxLevel(SkillId skill) const
{
    return Contains(_skills, skill) ? static_cast<int>(_config->GetLevels(skill).size()) : 0;
}

const SkillLevelRow* SkillsService::FindLevel(SkillId skill, int level) const
{
    return level > 0 && level <= GetMaxLevel(skill) ? _config->GetLevels(skill)[static_cast<std::size_t>(level) - 1]
                                                    : nullptr;
}

bool SkillsService::IsUnlocked(SkillId skill) const
{
    const SkillLevelRow* const row = FindCurrentLevel(skill);
    return row && _levels->IsUnlocked(row->levelLock);
}

// What was paid for counts, whatever a later balance asks for.
const StatModifier* SkillsService::FindStatModifier(SkillId skill) const
{
    const bool counts = GetCurrentLevel(skill) > 1 || (WereSkillsIntroduced() && IsUnlocked(skill));
    const SkillLevelRow* const row = FindCurrentLevel(skill);
    return counts && row ? &row->statModifier : nullptr;
}

// --- its next level

Terms SkillsService::GetLevelUpTerms(SkillId skill) const
{
    const SkillLevelRow* const row = FindCurrentLevel(skill);
    if (!row)
        return {.refusal = {RefusalReason::NotThere}};
    if (GetCurrentLevel(skill) == GetMaxLevel(skill))
        return {.refusal = {RefusalReason::TopLevel}};
    if (!IsUnlocked(skill))
        return {.refusal = {RefusalReason::Locked}};
    return {.cost = {.price = row->levelCost},
            .why = {RewardChangeReason::SkillLevelUp,
                    std::string(NameOf(skill)) + "_" + std::to_string(GetCurrentLevel(skill))}};
}

Refusal SkillsService::LevelUp(SkillId skill)
{
    return _payments->Pay(
        *this, [=, this] { return GetLevelUpTerms(skill); }, [=, this](const Cost&) { AddLevel(skill); });
}

void SkillsService::AddLevel(SkillId skill)
{
    const int level = ++_record->skillsLevels[skill];
    const SkillsPopupTab tab = GetTab(skill);
    AddOnce(_record->introducedSkillsPopupTabs, tab);
    _events->Raise(SkillLevelUpEvent{skill, level, tab});
}

bool SkillsService::IsAnyLevelUpReady() const
{
    return std::ranges::any_of(
        _skills, [this](SkillId skill) { return IsTabActive(GetTab(skill)) && CanLevelUp(skill).IsOk(); });
}

bool SkillsService::IsAnyLevelUpReady(SkillsPopupTab tab) const
{
    return std::ranges::any_of(_skills,
                               [&](SkillId skill) { return GetTab(skill) == tab && CanLevelUp(skill).IsOk(); });
}

bool SkillsService::IsAnyLeftToLearn() const
{
    return std::ranges::any_of(_skills, [this](SkillId skill) {
        return IsTabActive(GetTab(skill)) && GetCurrentLevel(skill) < GetMaxLevel(skill);
    });
}

// --- tabs

bool SkillsService::IsTabActive(SkillsPopupTab tab) const
{
    const auto trigger = FindTrigger(tab);
    return trigger ? _actions->GetTimesTriggered(_config->featureSettings.*trigger) > 0
                   : tab == SkillsPopupTab::Trailhand;
}

void SkillsService::OnGameAction(const GameActionTriggeredEvent& event)
{
    for (const auto& [tab, name] : MembersOf<SkillsPopupTab>())
        if (const auto trigger = FindTrigger(tab); trigger && _config->featureSettings.*trigger == event.gameActionId)
            UnlockTab(tab);
}

void SkillsService::UnlockTab(SkillsPopupTab tab)
{
    for (const SkillId skill : GetSkills(tab))
        AddOnce(_record->newUnseenSkills, skill);
    _events->Raise(SkillLevelUpReadyChangedEvent());
}

// --- what is new

void SkillsService::OnFeatureUnlocked(const FeatureUnlockedEvent& event)
{
    if (event.feature != Feature::Skills)
        return;
    for (const SkillId skill : _skills)
        if (IsUnlocked(skill))
            skillUnlocked.Notify(skill);
}

// Several levels may come at once: each opens its own.
void SkillsService::OnExperienceChanged(const ExperienceChangedEvent& event)
{
    for (const SkillId skill : _skills)
        if (const SkillLevelRow* const row = FindCurrentLevel(skill);
            row && row->levelLock.levelLockType == LevelLockType::Trailhand &&
            row->levelLock.level > event.previousLevel && row->levelLock.level <= event.currentLevel)
            Announce(skill);
}

void SkillsService::Announce(SkillId skill)
{
    AddOnce(_record->newUnseenSkills, skill);
    skillUnlocked.Notify(skill);
}

bool SkillsService::IsNew(SkillId skill) const
{
    return Contains(_record->newUnseenSkills, skill);
}

bool SkillsService::IsAnyNew() const
{
    return std::ranges::any_of(_record->newUnseenSkills, [this](SkillId skill) { return IsTabActive(GetTab(skill)); });
}

bool SkillsService::IsAnyNew(SkillsPopupTab tab) const
{
    return std::ranges::any_of(_record->newUnseenSkills, [&](SkillId skill) { return GetTab(skill) == tab; });
}

void SkillsService::ClearNew(SkillsPopupTab tab)
{
    std::erase_if(_record->newUnseenSkills, [&](SkillId skill) { return GetTab(skill) == tab; });
}

SkillId SkillsService::GetSkillOfTask() const
{
    const PlayerTaskRow* const task = _journey->GetCurrentTask();
    return task && task->playerTaskAction == PlayerTaskAction::SkillUpgradeLevel ? task->skillId : SkillId::None;
}

SkillId SkillsService::GetSkillToIntroduce() const
{
    const SkillId skill = GetSkillOfTask();
    return Contains(_record->introducedSkillsPopupTabs, GetTab(skill)) ? SkillId::None : skill;
}
