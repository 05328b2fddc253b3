#include "game/meta/guidance/ArrowHintService.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/Templates.hpp"
#include "game/meta/guidance/ArrowHint.hpp"

void ArrowHintSettings::Describe(Fields<ArrowHintSettings>& fields)
{
    fields.Add<&ArrowHintSettings::look>("look");
    fields.Add<&ArrowHintSettings::manualInteractableId>("manualInteractableId");
    fields.Add<&ArrowHintSettings::shouldHideDuringInteraction>("shouldHideDuringInteraction");
    fields.Add<&ArrowHintSettings::shouldStayHiddenAfterInteraction>("shouldStayHiddenAfterInteraction");
}

// It ends with the level of what it points at.
Hold ArrowHintService::ShowArrow(GameObject& target, const ArrowHintSettings& settings)
{
    auto& arrow =
        _templates->Create<ArrowHint>(settings.look, nullptr, target.GetPosition(), &target.GetScene().GetScope());
    arrow.Setup(settings);
    return Hold(IfThere<&ArrowHint::Hide>(&arrow));
}
