#include "game/hud/EntityLevelUI.hpp"

#include "engine/motion/Figure.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

namespace
{
constexpr float OverTheHead = 1.05f; // above where a bar would stand
constexpr float HideTime = 0.25f;
} // namespace

void EntityLevelUI::Enter(ComponentTypes& types)
{
    types.Add<EntityLevelUI>("EntityLevelUI");
}

void EntityLevelUI::Describe(Fields<EntityLevelUI>& fields)
{
    fields.Add<&EntityLevelUI::_levelText>("levelText");
}

void EntityLevelUI::Construct(NonPlayerEntity& creature, Tweens& tweens, const Localization& texts)
{
    _creature = &creature;
    _tweens = &tweens;
    _texts = &texts;
}

void EntityLevelUI::Start()
{
    Figure* const figure = _creature->GetObject().FindInChildren<Figure>(Search::All);
    const float head = figure ? figure->GetPoint("head").y - _creature->GetPosition().y : 1;
    GetObject().SetLocalPosition({0, head + OverTheHead});
    _levelText->SetText(_texts->Format("ENEMY_POWER_LEVEL", {std::to_string(_creature->GetLevel() + 1)}));
    _creature->disabled.Listen(*this, [this](Entity&) { Hide(); });
}

void EntityLevelUI::Hide()
{
    _tweens->Play(*this, FadeTo(GetObject(), 0), HideTime);
}
