#include "game/hero/body/TrailhandVfxController.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/EntityMovement.hpp"
#include "game/hero/body/StaminaController.hpp"

void TrailhandVfxController::Describe(Fields<TrailhandVfxController>& fields)
{
    fields.Add<&TrailhandVfxController::_sprintStart>("sprintStart");
    fields.Add<&TrailhandVfxController::_sprintRun>("sprintRun");
}

void TrailhandVfxController::Update()
{
    const Vector2 velocity = _movement->GetVelocity();
    if (velocity.x != 0)
        _sprintStart->GetObject().SetLocalScale({velocity.x > 0 ? 1 : -1, 1});
    const bool isMoving = velocity != Vector2(0);
    Play(!_stamina->GetIsSprinting().GetValue() ? nullptr : isMoving ? _sprintRun.Get() : _sprintStart.Get());
}

// What is in the air plays out.
void TrailhandVfxController::Play(ParticleSystem* effect)
{
    if (_current == effect)
        return;
    if (_current)
        _current->StopEmitting();
    _current = effect;
    if (effect && !effect->IsEmitting())
        effect->Play();
}

void TrailhandVfxController::OnDisable()
{
    _current = nullptr;
}
