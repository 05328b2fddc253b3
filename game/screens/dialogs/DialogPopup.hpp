// Somebody speaks: a line at a time, with who says it at the left or the right. A tap goes on, the close key and "Skip"
// end it; its gifts are paid either way.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/meta/dialogs/DialogService.hpp"

class Button;
class DialogCharacterVisualsController;
class LocalizedText;
struct CheatState;

class DialogPopup : public Popup<DialogPopupPayload>
{
public:
    static void Describe(Fields<DialogPopup>& fields);

    // Not while one line makes way for the next.
    bool CanClose() const override { return !_swap.IsPlaying(); }

protected:
    void OnShow() override;
    void OnHide() override;

private:
    void OnTapped();
    void ShowLine();
    void FadeIn(bool isNewCharacter);
    float GetSwapTime() const;

    Needed<DialogService> _dialogs;
    Needed<Tweens> _tweens;
    Needed<const CheatState> _cheats;
    Ref<DialogCharacterVisualsController> _left, _right;
    Ref<LocalizedText> _text;
    Ref<GameObject> _tapToContinue;
    Ref<Button> _next;

    std::vector<DialogLineData> _lines;
    std::size_t _line = 0;
    Tween _swap;
};
