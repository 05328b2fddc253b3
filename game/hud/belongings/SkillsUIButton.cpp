#include "game/hud/belongings/SkillsUIButton.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/HeroPopups.hpp"
#include "game/ui/UiArrowHint.hpp"

void SkillsUIButton::Describe(Fields<SkillsUIButton>& fields)
{
    fields.Add<&SkillsUIButton::_button>("button");
    fields.Add<&SkillsUIButton::_new>("new");
    fields.Add<&SkillsUIButton::_ready>("ready");
    fields.Add<&SkillsUIButton::_arrow>("arrow");
}

void SkillsUIButton::Awake()
{
    _button->tapped.AddListener<&SkillsUIButton::Open>(this);
    _skills->skillUnlocked.Listen(*this, [this](SkillId) { NoteChange(); });
    ListenTo<SkillLevelUpReadyChangedEvent, PlayerJourneyMissionChangedEvent, PopupHiddenEvent>(
        *_events, *this, &SkillsUIButton::NoteChange);
}

void SkillsUIButton::Open()
{
    const SkillsPopupTab wanted = _skills->GetTab(_skills->GetSkillOfTask());
    _events->Ask(OpenPopup(SkillsPopupPayload{wanted == SkillsPopupTab::None ? SkillsPopupTab::Trailhand : wanted}));
}

void SkillsUIButton::Refresh()
{
    const bool isNew = _skills->IsAnyNew();
    _new->SetActive(isNew);
    _ready->SetActive(!isNew && _skills->IsAnyLevelUpReady());
    _arrow->SetShown(_skills->GetSkillToIntroduce() != SkillId::None);
}
