#include "game/hud/journey/TutorialThings.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/meta/journey/HintTutorialService.hpp"

void DisableAfterTutorialStep::Describe(Fields<DisableAfterTutorialStep>& fields)
{
    fields.Add<&DisableAfterTutorialStep::_hintTutorialStep>("hintTutorialStep");
    fields.Add<&DisableAfterTutorialStep::_objects>("objects");
}

void DisableAfterTutorialStep::Start()
{
    if (_tutorial->IsStepCompleted(_hintTutorialStep))
        for (const Ref<GameObject>& object : _objects)
            object->SetActive(false);
}

void TextTipFTUE::Describe(Fields<TextTipFTUE>& fields)
{
    fields.Add<&TextTipFTUE::_levelToHide>("levelToHide", AtLeast(1));
}

void TextTipFTUE::Start()
{
    ListenTo<ProgressionLevelUpEvent>(*_events, *this, &TextTipFTUE::Refresh);
    Refresh();
}

void TextTipFTUE::Refresh()
{
    if (_experience->GetLevel() >= _levelToHide)
        GetObject().SetActive(false);
}
