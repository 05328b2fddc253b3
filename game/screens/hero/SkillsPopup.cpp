#include "game/screens/hero/SkillsPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ScrollView.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/ui/StatInfoSettings.hpp"
#include "game/ui/UiArrowHint.hpp"

// --- a skill

void SkillDisplay::Describe(Fields<SkillDisplay>& fields)
{
    fields.Add<&SkillDisplay::_picture>("picture");
    fields.Add<&SkillDisplay::_name>("name");
    fields.Add<&SkillDisplay::_description>("description");
    fields.Add<&SkillDisplay::_level>("level");
    fields.Add<&SkillDisplay::_now>("now");
    fields.Add<&SkillDisplay::_next>("next");
    fields.Add<&SkillDisplay::_belt>("belt");
    fields.Add<&SkillDisplay::_newest>("newest");
    fields.Add<&SkillDisplay::_new>("new");
    fields.Add<&SkillDisplay::_arrow>("arrow");
    fields.Add<&SkillDisplay::_buy>("buy");
    fields.Add<&SkillDisplay::_lock>("lock");
    fields.Add<&SkillDisplay::_states>("states");
}

void SkillDisplay::Setup(SkillId skill)
{
    _arrival.Complete();
    _skill = skill;
    const SkillLevelRow& row = *_skills->FindCurrentLevel(skill);
    const int level = _skills->GetCurrentLevel(skill), most = _skills->GetMaxLevel(skill);
    const bool isLocked = !_skills->IsUnlocked(skill);

    _picture->SetSprite(row.levelSprite);
    _name->SetKey(row.nameIdentifier);
    _description->SetKey(row.descriptionIdentifier);
    _level->SetText(std::string(_texts->Get("STR_LEVEL")) + " " + std::to_string(level) + "/" + std::to_string(most));
    _now->SetText(GetValue(level));
    if (level < most)
        _next->SetText(GetValue(level + 1));
    ShowBelt(level);
    _new->SetActive(_skills->IsNew(skill));
    _arrow->SetShown(_skills->GetSkillToIntroduce() == skill);
    _lock->Setup(row.levelLock);
    _buy->Setup({.price = row.levelCost}, [this] { _skills->LevelUp(_skill); });
    ShowReady();
    _states->SetState(isLocked ? SkillState::Locked : level < most ? SkillState::Open : SkillState::Finished);
    _lock->SetLockedState(isLocked, false);
}

void SkillDisplay::ShowReady()
{
    _buy->SetInteractable(_skills->CanLevelUp(_skill).IsOk());
}

std::string SkillDisplay::GetValue(int level) const
{
    return GetStatVisualValue(*_texts, _skills->FindLevel(_skill, level)->statModifier);
}

// Ten loops, however many levels there are: the picture is 264 wide, and has one every 24.
void SkillDisplay::ShowBelt(int level)
{
    constexpr float Loops = 10, Begin = 9, Step = 24, Width = 264;
    const float filled =
        std::round(Loops * static_cast<float>(level) / static_cast<float>(_skills->GetMaxLevel(_skill)));
    _belt->SetFillAmount((Begin + Step * filled) / Width);
    _newest->SetLocalPosition({Step * filled - Width / 2, 0});
    _newest->SetActive(false);
}

void SkillDisplay::ShowLevelUp()
{
    constexpr float Height = 46, FallTime = 0.22f;
    ShowBelt(_skills->GetCurrentLevel(_skill) - 1);
    const Vector2 loop = _newest->GetLocalPosition() + Vector2(24, 0);
    _newest->SetActive(true);
    _newest->SetLocalPosition(loop + Vector2(0, Height));
    _arrival = _tweens->Play(*this, MoveTo(*_newest, loop), FallTime, Ease::InQuad).On(Clock::Frame).Then([this] {
        ShowBelt(_skills->GetCurrentLevel(_skill));
        _tweens->Play(*this, PunchScale(_picture->GetObject(), Vector2(0.3f), 3), 0.4f, Ease::Linear).On(Clock::Frame);
    });
}

// --- a tab

void SkillsPopupTabButton::Describe(Fields<SkillsPopupTabButton>& fields)
{
    fields.Add<&SkillsPopupTabButton::_tab>("tab");
    fields.Add<&SkillsPopupTabButton::_button>("button");
    fields.Add<&SkillsPopupTabButton::_new>("new");
    fields.Add<&SkillsPopupTabButton::_ready>("ready");
    fields.Add<&SkillsPopupTabButton::_arrow>("arrow");
    fields.Add<&SkillsPopupTabButton::_states>("states");
}

void SkillsPopupTabButton::Refresh(SkillsPopupTab chosen)
{
    const bool isOpen = _skills->IsTabActive(_tab), isChosen = _tab == chosen;
    const bool isNew = isOpen && _skills->IsAnyNew(_tab);
    _states->SetState(!isOpen ? SkillsTabState::Locked : isChosen ? SkillsTabState::Chosen : SkillsTabState::Open);
    _new->SetActive(isNew);
    _ready->SetActive(isOpen && !isNew && _skills->IsAnyLevelUpReady(_tab));
    _arrow->SetShown(isOpen && !isChosen && _skills->GetTab(_skills->GetSkillToIntroduce()) == _tab);
}

// --- the window

void SkillsPopup::Describe(Fields<SkillsPopup>& fields)
{
    fields.Add<&SkillsPopup::_row>("row");
    fields.Add<&SkillsPopup::_view>("view");
    fields.Add<&SkillsPopup::_list>("list");
    fields.Add<&SkillsPopup::_figure>("figure");
    fields.Add<&SkillsPopup::_tabs>("tabs");
}

void SkillsPopup::OnShow()
{
    for (const Ref<SkillsPopupTabButton>& tab : _tabs)
        tab->GetButton().tapped.Listen(*this, [this, chosen = tab->GetTab()] { ChooseTab(chosen); });
    _events->AddListener<&SkillsPopup::OnSkillLevelUp>(this);
    ListenTo<SkillLevelUpReadyChangedEvent>(*_events, *this, &SkillsPopup::NoteChange);
    const SkillsPopupTab wanted = GetPayload().skillsPopupTab;
    ShowTab(CanOpen(wanted).IsOk() ? wanted : SkillsPopupTab::Trailhand);
}

// Nobody learns for a mule that he does not have.
Refusal SkillsPopup::CanOpen(SkillsPopupTab tab) const
{
    if (_skills->IsTabActive(tab))
        return {};
    return {RefusalReason::Locked, tab == SkillsPopupTab::Companion ? "SKILLS_POPUP_NO_MULE" : "SKILLS_POPUP_NOT_COLD"};
}

void SkillsPopup::ChooseTab(SkillsPopupTab tab)
{
    if (tab == _tab || !Tell(*_events, CanOpen(tab)).IsOk())
        return;
    _skills->ClearNew(_tab);
    ShowTab(tab);
}

void SkillsPopup::ShowTab(SkillsPopupTab tab)
{
    _tab = tab;
    NoteChange();
    _figure->SetState(tab);
    const std::vector<SkillId> skills = _skills->GetSkills(tab);
    while (_rows.size() < skills.size())
        _rows.push_back(&_templates->Create<SkillDisplay>(_row, _list.Get()));
    for (std::size_t i = 0; i < _rows.size(); ++i)
    {
        _rows[i]->GetObject().SetActive(i < skills.size());
        if (i < skills.size())
            _rows[i]->Setup(skills[i]);
    }
    _view->SetPart(AxisY, 0);
    const auto wanted = std::ranges::find(skills, _skills->GetSkillOfTask());
    if (wanted != skills.end())
        _view->BringIntoView(_rows[static_cast<std::size_t>(wanted - skills.begin())]->GetObject().Get<RectTransform>(),
                             Travel::AtOnce);
}

void SkillsPopup::OnSkillLevelUp(const SkillLevelUpEvent& event)
{
    NoteChange();
    for (const Ref<SkillDisplay>& row : _rows)
        if (row->GetObject().IsActiveSelf() && row->GetSkill() == event.skillId)
        {
            row->Setup(event.skillId);
            row->ShowLevelUp();
        }
}

void SkillsPopup::Refresh()
{
    for (const Ref<SkillsPopupTabButton>& tab : _tabs)
        tab->Refresh(_tab);
    for (const Ref<SkillDisplay>& row : _rows)
        if (row->GetObject().IsActiveSelf())
            row->ShowReady();
}
