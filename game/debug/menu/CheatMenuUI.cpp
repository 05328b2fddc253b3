#include "game/debug/menu/CheatMenuUI.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/input/Input.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "game/debug/CheatController.hpp"
#include "game/debug/menu/CheatRows.hpp"

void CheatMenuUI::Construct()
{
    _controller->cheatsChanged.AddListener<&CheatMenuUI::SetupCheats>(this);
    _events->AddListener<&CheatMenuUI::OnShow>(this);
    _events->AddListener<&CheatMenuUI::OnHide>(this);
}

void CheatMenuUI::Describe(Fields<CheatMenuUI>& fields)
{
    fields.Add<&CheatMenuUI::_canvasGroup>("canvasGroup");
    fields.Add<&CheatMenuUI::_container>("container");
    fields.Add<&CheatMenuUI::_rows>("rows");
    fields.Add<&CheatMenuUI::_utility>("utility");
    fields.Add<&CheatMenuUI::_button>("button");
    fields.Add<&CheatMenuUI::_toggle>("toggle");
    fields.Add<&CheatMenuUI::_log>("log");
    fields.Add<&CheatMenuUI::_enumButton>("enumButton");
    fields.Add<&CheatMenuUI::_fieldButton>("fieldButton");
    fields.Add<&CheatMenuUI::_slider>("slider");
}

void CheatMenuUI::Awake()
{
    _canvasGroup->SetAlpha(0);
    _canvasGroup->SetInteractable(false);
    _canvasGroup->SetBlocksHits(false);
    _container->SetActive(false);
}

void CheatMenuUI::Update()
{
    if (ShouldToggleMenu())
        _isActive ? Hide(false) : Show(false);
}

// The third finger counts, not those that come after it.
bool CheatMenuUI::ShouldToggleMenu() const
{
    if (_input->WasPressed(Key::F1))
        return true;
    std::vector<const Touch*> down;
    for (const Touch& touch : _input->GetTouches())
        if (touch.phase != TouchPhase::Ended)
            down.push_back(&touch);
    return down.size() == 3 && down.back()->phase == TouchPhase::Began;
}

void CheatMenuUI::Show(bool instantly)
{
    if (std::exchange(_isActive, true))
        return;
    _container->SetActive(true);
    _canvasGroup->SetInteractable(true);
    _canvasGroup->SetBlocksHits(true);
    FadeTo(1, instantly);
}

void CheatMenuUI::Hide(bool instantly)
{
    if (!std::exchange(_isActive, false))
        return;
    _canvasGroup->SetInteractable(false);
    _canvasGroup->SetBlocksHits(false);
    FadeTo(0, instantly);
}

void CheatMenuUI::FadeTo(float alpha, bool instantly)
{
    _tween.Stop();
    const auto finish = [this, alpha] {
        _canvasGroup->SetAlpha(alpha);
        _container->SetActive(_isActive);
    };
    if (instantly)
        finish();
    else
        _tween =
            _tweens
                ->Play(*this, Sequence().Append(::FadeTo(_canvasGroup->GetObject(), alpha), FadeDuration).Call(finish))
                .On(Clock::Frame);
}

void CheatMenuUI::SetupCheats()
{
    _rows->DestroyChildren();
    for (const auto& cheat : _controller->GetShown())
        AddCheat(cheat);
}

void CheatMenuUI::AddCheat(const std::shared_ptr<ICheat>& cheat)
{
    if (const auto group = std::dynamic_pointer_cast<IGroupCheat>(cheat))
        AddUtilityRow(*cheat, [this, group] { _controller->ShowGroup(*group); });
    else if (std::dynamic_pointer_cast<BackButtonCheat>(cheat))
        AddUtilityRow(*cheat, [this] { _controller->GoBack(); });
    else if (std::dynamic_pointer_cast<CloseButtonCheat>(cheat))
        AddUtilityRow(*cheat, [this] { Hide(false); });
    else
        AddRow<ButtonCheatUI, IButtonCheat>(_button, cheat) || AddRow<ToggleCheatUI, IToggleCheat>(_toggle, cheat) ||
            AddRow<LogCheatUI, ILogCheat>(_log, cheat) ||
            AddRow<EnumButtonCheatUI, IEnumButtonCheat>(_enumButton, cheat) ||
            AddRow<FieldButtonCheatUI, IFieldButtonCheat>(_fieldButton, cheat) ||
            AddRow<SliderCheatUI, ISliderCheat>(_slider, cheat);
}

template <class Row, class Cheat>
bool CheatMenuUI::AddRow(const TemplateName& row, const std::shared_ptr<ICheat>& cheat)
{
    const auto its = std::dynamic_pointer_cast<Cheat>(cheat);
    if (its)
        _templates->Create<Row>(row, _rows.Get()).Setup(its);
    return its != nullptr;
}

void CheatMenuUI::AddUtilityRow(const ICheat& cheat, std::function<void()> onClicked)
{
    auto& row = _templates->Create<UtilityButtonCheatUI>(_utility, _rows.Get());
    row.GetObject().SetName("Cheat " + cheat.GetText());
    row.Setup(cheat, std::move(onClicked));
}
