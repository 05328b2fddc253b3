#include "game/screens/dialogs/DialogPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/core/popups/PopupMotion.hpp"
#include "game/screens/dialogs/DialogCharacter.hpp"

void DialogPopup::Describe(Fields<DialogPopup>& fields)
{
    fields.Add<&DialogPopup::_left>("left");
    fields.Add<&DialogPopup::_right>("right");
    fields.Add<&DialogPopup::_text>("text");
    fields.Add<&DialogPopup::_tapToContinue>("tapToContinue");
    fields.Add<&DialogPopup::_next>("next");
}

float DialogPopup::GetSwapTime() const
{
    return _cheats->shouldSpeedUpAnimations ? 0.02f : 0.14f;
}

void DialogPopup::OnShow()
{
    _next->tapped.AddListener<&DialogPopup::OnTapped>(this);
    _lines = _dialogs->GetLines(GetPayload().dialogId);
    if (_lines.empty())
        return Hide();
    ShowLine();
    _swap = _tweens->Play(*this, Sequence().Pause(PopupMotion::FadeDuration)).On(Clock::Frame);
}

void DialogPopup::OnHide()
{
    _dialogs->Finish(GetPayload().dialogId, _line < _lines.size());
}

void DialogPopup::ShowLine()
{
    const auto& [line, character] = _lines[_line];
    DialogCharacterVisualsController& speaker = line.dialogLeftSide ? *_left : *_right;
    _left->SetActive(line.dialogLeftSide);
    _right->SetActive(!line.dialogLeftSide);
    speaker.UpdateCharacterVisuals(character, line.characterEmotion);
    _text->SetKey(line.stringIdentifier);
}

void DialogPopup::OnTapped()
{
    if (_swap.IsPlaying() || IsHiding())
        return;
    if (++_line == _lines.size())
        return Hide();
    const bool isNewCharacter = _lines[_line].character.id != _lines[_line - 1].character.id;
    Sequence leave;
    leave.Append(FadeTo(_text->GetObject(), 0), GetSwapTime());
    if (isNewCharacter)
        for (const auto& side : {_left, _right})
            leave.Join(side->FadeTo(0), GetSwapTime());
    FadeTo(*_tapToContinue, 0)(1);
    _swap = _tweens->Play(*this, std::move(leave)).On(Clock::Frame).Then([this, isNewCharacter] {
        ShowLine();
        FadeIn(isNewCharacter);
    });
}

void DialogPopup::FadeIn(bool isNewCharacter)
{
    Sequence come;
    come.Append(FadeTo(_text->GetObject(), 1), GetSwapTime());
    for (const auto& side : {_left, _right})
        if (isNewCharacter)
            come.Join(side->FadeTo(1), GetSwapTime());
    come.Append(FadeTo(*_tapToContinue, 1), GetSwapTime());
    _swap = _tweens->Play(*this, std::move(come)).On(Clock::Frame);
}
