#include "game/hud/gauges/StatusEffectUI.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "game/contracts/Hud.hpp"
#include "game/hud/gauges/StatusEffectSettings.hpp"
#include "game/progression/StatusEffectsService.hpp"

void StatusEffectUI::Describe(Fields<StatusEffectUI>& fields)
{
    fields.Add<&StatusEffectUI::_needle>("needle");
    fields.Add<&StatusEffectUI::_danger>("danger");
    fields.Add<&StatusEffectUI::_icon>("icon");
    fields.Add<&StatusEffectUI::_minRotation>("minRotation");
    fields.Add<&StatusEffectUI::_maxRotation>("maxRotation");
}

void StatusEffectUI::Construct()
{
    _settings = &_assets->Get<StatusEffectSettings>();
}

void StatusEffectUI::Awake()
{
    _hidden = HideHud(*_events, {HUDGroupId::StatusEffect});
    _events->AddListener<&StatusEffectUI::OnState>(this);
    _events->AddListener<&StatusEffectUI::OnThreshold>(this);
}

void StatusEffectUI::OnState(const StatusEffectStateChangedEvent& event)
{
    if (event.isActive)
        Setup(event.info);
    else
        _shown = nullptr;
    _hidden = event.isActive ? Hold() : HideHud(*_events, {HUDGroupId::StatusEffect});
}

// One that nobody has drawn looks like the one before it.
void StatusEffectUI::Setup(const StatusEffectInfo& info)
{
    _shown = &info;
    if (const StatusEffectSettingsData* const look = _settings->Find(info.GetStatusEffect()))
    {
        _icon->SetSprite(look->uiIcon.name);
        _danger->SetColour(look->uiThresholdColour);
    }
}

void StatusEffectUI::Update()
{
    if (!_shown)
        return;
    const float part = std::clamp(_shown->GetCurrentValue().GetValue() / 100, 0.0f, 1.0f);
    _needle->SetLocalRotation(-Mix(_minRotation, _maxRotation, part));
    _danger->SetFillAmount((1 - _shown->GetThreshold().GetValue() / 100) / 2); // half a circle is all of it
}

void StatusEffectUI::OnThreshold(const StatusEffectThresholdStateChangedEvent& event)
{
    _warning.Rewind();
    if (event.isOverThreshold)
        _warning = _tweens->Play(*this, ScaleTo(GetObject(), 1.08f), 0.35f, Ease::InOutSine)
                       .On(Clock::Frame)
                       .Repeat(Tween::Forever, Rounds::BackAndForth);
}
