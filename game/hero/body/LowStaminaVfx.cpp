#include "game/hero/body/LowStaminaVfx.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/hero/body/StaminaController.hpp"

void LowStaminaVfx::Describe(Fields<LowStaminaVfx>& fields)
{
    fields.Add<&LowStaminaVfx::_particles>("particles");
    fields.Add<&LowStaminaVfx::_figure>("figure");
    fields.Add<&LowStaminaVfx::_offset>("offset");
}

void LowStaminaVfx::OnEnable()
{
    _stamina->GetIsStaminaLow().Bind<&LowStaminaVfx::SetState>(this);
}

void LowStaminaVfx::OnDisable()
{
    _stamina->GetIsStaminaLow().UnBind<&LowStaminaVfx::SetState>(this);
}

void LowStaminaVfx::SetState(bool isLow)
{
    isLow ? _particles->Play() : _particles->StopEmitting();
}

void LowStaminaVfx::LateUpdate()
{
    if (_particles->IsPlaying())
        _particles->GetObject().SetPosition(_figure->GetPoint("head", _offset));
}
