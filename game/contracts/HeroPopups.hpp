// What the popups about the hero's growth are told. PopupId::HorseCollection needs to be told nothing.
#pragma once

#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/PopupId.hpp"

template <class Record>
class Fields;

// With the tab that it opens on.
struct SkillsPopupPayload
{
    static constexpr PopupId popupId = PopupId::Skills;
    SkillsPopupTab skillsPopupTab = SkillsPopupTab::Trailhand;

    static void Describe(Fields<SkillsPopupPayload>& fields);
};
