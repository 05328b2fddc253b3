// The testers' menu: a row for each cheat of the list that the controller shows. Three fingers on the screen, or F1,
// open and close it, also over popups and while time stands still.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/Templates.hpp"

class CanvasGroup;
class CheatController;
class ICheat;
class Input;

struct ShowCheatMenuUIEvent
{
    bool instantly = false;
};
struct HideCheatMenuUIEvent
{
    bool instantly = false;
};

class CheatMenuUI : public Component
{
public:
    void Construct() override;
    static void Describe(Fields<CheatMenuUI>& fields);

    void Show(bool instantly);
    void Hide(bool instantly);

protected:
    void Awake() override;
    void Start() override { SetupCheats(); }
    void Update() override;

private:
    static constexpr float FadeDuration = 0.2f;

    void OnShow(const ShowCheatMenuUIEvent& event) { Show(event.instantly); }
    void OnHide(const HideCheatMenuUIEvent& event) { Hide(event.instantly); }
    bool ShouldToggleMenu() const;
    void FadeTo(float alpha, bool instantly);
    void SetupCheats();
    void AddCheat(const std::shared_ptr<ICheat>& cheat);
    template <class Row, class Cheat>
    bool AddRow(const TemplateName& row, const std::shared_ptr<ICheat>& cheat);
    void AddUtilityRow(const ICheat& cheat, std::function<void()> onClicked);

    Needed<EventManager> _events;
    Needed<CheatController> _controller;
    Needed<Templates> _templates;
    Needed<Input> _input;
    Needed<Tweens> _tweens;

    Ref<CanvasGroup> _canvasGroup;
    Ref<GameObject> _container; // off while the menu is hidden
    Ref<GameObject> _rows;
    TemplateName _utility, _button, _toggle, _log, _enumButton, _fieldButton, _slider;
    bool _isActive = false;
    Tween _tween;
};
