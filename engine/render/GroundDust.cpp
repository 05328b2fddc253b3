#include "engine/render/GroundDust.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/GameObject.hpp"

void GroundDust::Describe(Fields<GroundDust>& fields)
{
    fields.Add<&GroundDust::least>("least", AtLeast(0));
}

void GroundDust::Awake()
{
    _dust = &GetObject().Get<ParticleSystem>();
}

void GroundDust::OnEnable()
{
    _lastPlace = GetObject().GetPosition();
}

void GroundDust::Update()
{
    constexpr float Interval = 0.12f;
    if ((_untilLook -= _clocks->GetDelta()) > 0)
        return;
    const Vector2 place = GetObject().GetPosition();
    const float way = glm::length(place - std::exchange(_lastPlace, place));
    const bool isDusting = way > least * (Interval - _untilLook) && GroundShape::IsDustAt(GetWorld(), place);
    _untilLook = Interval;
    if (isDusting && !_dust->IsEmitting())
        _dust->Play();
    else if (!isDusting)
        _dust->StopEmitting();
}
