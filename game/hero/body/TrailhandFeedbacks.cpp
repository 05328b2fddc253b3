#include "game/hero/body/TrailhandFeedbacks.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/contracts/Items.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandVisuals.hpp"
#include "game/progression/StatusEffectsService.hpp"

void TrailhandFeedbacks::Describe(Fields<TrailhandFeedbacks>& fields)
{
    fields.Add<&TrailhandFeedbacks::_frostbiteFlashColour>("frostbiteFlashColour");
    fields.Add<&TrailhandFeedbacks::_flashTime>("flashTime", AtLeast(0.1));
}

void TrailhandFeedbacks::Awake()
{
    _stamina->staminaDepleted.Listen(*this, [this] { Play("exhausted"); });
    _stamina->GetIsSprinting().Bind(
        *this,
        [this](bool isSprinting) {
            if (isSprinting)
                Play("sprint");
        },
        false);
    _events->AddListener<&TrailhandFeedbacks::OnConsumed>(this);
    _events->AddListener<&TrailhandFeedbacks::OnEquipmentChanged>(this);
    _events->AddListener<&TrailhandFeedbacks::OnEffect>(this);
    _events->AddListener<&TrailhandFeedbacks::OnThreshold>(this);
}

void TrailhandFeedbacks::Play(const NameIn<Feedbacks>& feedback)
{
    _feedbacks->Play(*this, feedback,
                     {.at = GetObject().GetPosition(), .object = &_state->GetCurrentVisuals().GetBody()});
}

void TrailhandFeedbacks::OnEquipmentChanged(const EquipmentChangedEvent& event)
{
    if (event.isEquipped)
        Play("dressed");
}

void TrailhandFeedbacks::OnEffect(const StatusEffectStateChangedEvent& event)
{
    if (event.isActive)
        Play("frost");
}

void TrailhandFeedbacks::OnThreshold(const StatusEffectThresholdStateChangedEvent& event)
{
    _isFrostbiteOverThreshold = event.isOverThreshold;
    if (event.isOverThreshold)
        Play("deep-frost");
}

void TrailhandFeedbacks::Update()
{
    const double now = _clocks->Get(Clock::Game);
    if (!_isFrostbiteOverThreshold || now - _lastFlash <= _flashTime)
        return;
    _lastFlash = now;
    _state->GetCurrentVisuals().DoFlash(_frostbiteFlashColour);
}
