#include "engine/ui/CanvasGroup.hpp"

#include "engine/base/Fields.hpp"

void CanvasGroup::Describe(Fields<CanvasGroup>& fields)
{
    fields.Add<&CanvasGroup::_alpha>("alpha", AtLeast(0), AtMost(1));
    fields.Add<&CanvasGroup::_grey>("grey");
    fields.Add<&CanvasGroup::_tint>("tint");
    fields.Add<&CanvasGroup::_isInteractable>("interactable");
    fields.Add<&CanvasGroup::_blocksHits>("blocksHits");
}

bool CanvasGroup::IsInteractable(const GameObject& object)
{
    for (const GameObject* above = &object; above; above = above->GetParent())
        if (const auto* group = above->Find<CanvasGroup>(); group && group->IsRunning() && !group->_isInteractable)
            return false;
    return true;
}
