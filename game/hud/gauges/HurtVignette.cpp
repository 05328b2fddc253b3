#include "game/hud/gauges/HurtVignette.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "game/actors/Entity.hpp"

void HurtVignette::Describe(Fields<HurtVignette>& fields)
{
    fields.Add<&HurtVignette::_edges>("edges");
    fields.Add<&HurtVignette::_fadeDuration>("fadeDuration", AtLeast(0));
}

void HurtVignette::Construct()
{
    _events->AddListener<&HurtVignette::OnHealthFeedback>(this);
}

void HurtVignette::Awake()
{
    Show(0);
}

void HurtVignette::OnHealthFeedback(const HealthFeedbackEvent& event)
{
    const Entity* const entity = event.entity.Get();
    if (!entity || entity->GetEntityType() != EntityType::Trailhand || event.change.processedDelta >= 0)
        return;
    _fade.Stop();
    const auto show = [this](float part) {
        Show(1 - part);
    };
    _fade = _tweens->Play(*this, show, _fadeDuration, Ease::InSine);
}

void HurtVignette::Show(float alpha)
{
    _edges->SetEnabled(alpha > 0);
    _edges->SetAlpha(alpha);
}
