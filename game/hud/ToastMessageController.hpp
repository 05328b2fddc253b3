// The line of text at the edge of the screen: the trunk is full, something waits for room.
// It goes by itself, also while time stands; the next one takes its place. Over a popup it stands at the top, where
// nobody looks for a button.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/ScreenMessages.hpp"

class Localization;
class PopupService;
class UiText;

class ToastMessageController : public Component
{
public:
    static void Describe(Fields<ToastMessageController>& fields);

protected:
    void Awake() override;

private:
    void OnShowToastMessage(const ShowToastMessageEvent& event);
    void OnItemsPending(const ItemsPendingEvent&) { OnShowToastMessage({"TOAST_ITEMS_WAIT_FOR_ROOM"}); }
    void Disable();
    void FindPlace();

    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Needed<const PopupService> _popups;
    Ref<GameObject> _toast;
    Ref<UiText> _text;
    float _fadeDuration = 0.3f;
    float _showDuration = 2; // unless it is asked for otherwise
    Tween _animation;
};
