// What the popups about the hero's growth are told. PopupId::HorseCollection needs to be told nothing.
#pragma once

#include "game/contracts/ids/HeroIds.hpp"

template <class Record>
class Fields;

// PopupId::Skills, with the tab that it opens on.
struct SkillsPopupPayload
{
    SkillsPopupTab skillsPopupTab = SkillsPopupTab::Trailhand;

    static void Describe(Fields<SkillsPopupPayload>& fields);
};
