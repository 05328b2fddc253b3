#include "game/hud/AutoLootUI.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/progression/TrailhandService.hpp"

void AutoLootUI::Describe(Fields<AutoLootUI>& fields)
{
    fields.Add<&AutoLootUI::_button>("button");
    fields.Add<&AutoLootUI::_glow>("glow");
}

void AutoLootUI::Awake()
{
    _button->tapped.Listen(*this,
                           [this] { _trailhand->SetAutoLootState(!_trailhand->GetIsAutoLootActive().GetValue()); });
    _trailhand->GetIsAutoLootActive().Bind(*this, [this](bool isActive) { _glow->SetActive(isActive); });
}
