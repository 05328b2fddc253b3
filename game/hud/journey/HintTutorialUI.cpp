#include "game/hud/journey/HintTutorialUI.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/input/InputService.hpp"
#include "game/meta/journey/HintTutorialService.hpp"

namespace
{
constexpr float HintFadeTime = 0.25f, TypingTime = 1;
}

void HintTutorialUI::Describe(Fields<HintTutorialUI>& fields)
{
    fields.Add<&HintTutorialUI::_text>("text");
}

void HintTutorialUI::Awake()
{
    GetObject().GetOrAdd<CanvasGroup>().SetAlpha(0);
    _events->AddListener<&HintTutorialUI::OnStepChanged>(this);
    ListenTo<HintTutorialStepProgressUpdatedEvent>(*_events, *this, &HintTutorialUI::ShowStep);
    _events->AddListener<&HintTutorialUI::OnInputStateChanged>(this);
    _texts->changed.AddListener<&HintTutorialUI::ShowStep>(this);
}

// The first one types itself as well, once the level can be seen.
void HintTutorialUI::Start()
{
    OnStepChanged({_tutorial->GetCurrentStep()});
}

void HintTutorialUI::OnStepChanged(const HintTutorialCurrentStepChangedEvent&)
{
    _isStepToCome = !_input->IsPlayerInputEnabled();
    if (_isStepToCome)
        SetShown(false);
    else
        TypeStep();
}

void HintTutorialUI::OnInputStateChanged(const InputStateChangedEvent& event)
{
    if (event.inputType != InputType::Player)
        return;
    if (!event.isEnabled)
        SetShown(false);
    else if (std::exchange(_isStepToCome, false))
        TypeStep();
    else
        ShowStep();
}

void HintTutorialUI::ShowStep()
{
    if (_isStepToCome)
        return;
    const std::string text = _tutorial->GetCurrentStepText();
    if (!text.empty())
        _text->SetText(text);
    SetShown(!text.empty());
}

void HintTutorialUI::TypeStep()
{
    ShowStep();
    _typing.Stop();
    _typing = _tweens->Play(*this, TypeOut(*_text), TypingTime, Ease::Linear).On(Clock::Frame).Then([this] {
        _text->SetVisibleCharacters(std::numeric_limits<std::size_t>::max());
    });
}

void HintTutorialUI::SetShown(bool isShown)
{
    if (std::exchange(_isShown, isShown) == isShown)
        return;
    _fade.Stop();
    _fade = _tweens->Play(*this, FadeTo(GetObject(), isShown ? 1 : 0), HintFadeTime).On(Clock::Frame);
}
