// The screen of the skills, a tab at a time: the hero's own, his mule's, and those against the cold.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Refreshing.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/HeroPopups.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Refusal.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/progression/SkillsService.hpp"

class Button;
class CostButton;
class LevelLockDisplay;
class Localization;
class LocalizedText;
class ScrollView;
class UiArrowHint;
class UiImage;
class UiStates;
class UiText;

// What can be done with a skill.
DEFINE_ENUM(SkillState, Open, Locked, Finished);

// A skill: what it does now, what its next level would do, and what that costs.
class SkillDisplay : public Component
{
public:
    static void Describe(Fields<SkillDisplay>& fields);

    SkillId GetSkill() const { return _skill; }
    void Setup(SkillId skill);
    // The button is grey while there is no money for the next level.
    void ShowReady();
    // The level that was just bought slides into its loop.
    void ShowLevelUp();

private:
    std::string GetValue(int level) const;
    void ShowBelt(int level);

    Needed<SkillsService> _skills;
    Needed<const Localization> _texts;
    Needed<Tweens> _tweens;
    SkillId _skill = SkillId::None;

    Ref<UiImage> _picture;
    Ref<LocalizedText> _name, _description;
    Ref<UiText> _level, _now, _next;
    Ref<UiImage> _belt;      // its levels, as cartridges in the loops of a belt
    Ref<GameObject> _newest; // the cartridge that comes in
    Ref<GameObject> _new;
    Ref<UiArrowHint> _arrow;
    Ref<CostButton> _buy;
    Ref<LevelLockDisplay> _lock;
    Ref<UiStates> _states;
    Tween _arrival;
};

DEFINE_ENUM(SkillsTabState, Chosen, Open, Locked);

class SkillsPopupTabButton : public Component
{
public:
    static void Describe(Fields<SkillsPopupTabButton>& fields);

    SkillsPopupTab GetTab() const { return _tab; }
    Button& GetButton() const { return *_button; }
    void Refresh(SkillsPopupTab chosen);

private:
    Needed<SkillsService> _skills;
    SkillsPopupTab _tab = SkillsPopupTab::None;
    Ref<Button> _button;
    Ref<GameObject> _new, _ready;
    Ref<UiArrowHint> _arrow;
    Ref<UiStates> _states;
};

class SkillsPopup : public Refreshing<Popup<SkillsPopupPayload>>
{
public:
    static void Describe(Fields<SkillsPopup>& fields);

protected:
    void OnShow() override;
    void OnHide() override { _skills->ClearNew(_tab); }
    void Refresh() override;

private:
    Refusal CanOpen(SkillsPopupTab tab) const;
    void ChooseTab(SkillsPopupTab tab);
    void ShowTab(SkillsPopupTab tab);
    void OnSkillLevelUp(const SkillLevelUpEvent& event);

    Needed<SkillsService> _skills;
    Needed<Templates> _templates;
    Needed<EventManager> _events;
    SkillsPopupTab _tab = SkillsPopupTab::None;

    TemplateName _row;
    Ref<ScrollView> _view;
    Ref<GameObject> _list;
    Ref<UiStates> _figure; // whose skills they are, by the name of the tab
    std::vector<Ref<SkillsPopupTabButton>> _tabs;
    std::vector<Ref<SkillDisplay>> _rows; // some may be left over
};
