#include "game/hero/body/LandEffects.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/hero/body/TrailhandStatusEffectsController.hpp"

void LandEffects::Describe(Fields<LandEffects>& fields)
{
    fields.Add<&LandEffects::_rider>("rider");
    fields.Add<&LandEffects::_dust>("dust");
    fields.Add<&LandEffects::_muzzle>("muzzle");
}

void LandEffects::Construct()
{
    _events->AddListener<&LandEffects::OnLevelLoaded>(this);
}

void LandEffects::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    const LandLight& light = event.gameLevel.GetLight();
    const auto replace = [&](Ref<GameObject>& effect, const TemplateName& name) {
        if (effect)
            effect->Destroy();
        effect = name.name.empty() ? nullptr : &_templates->Create(name, &GetObject());
    };
    replace(_hooves, light.hooves);
    replace(_breath, light.breath);
    if (_dust)
        _dust->SetActive(!_hooves);
}

void LandEffects::LateUpdate()
{
    if (!_breath || !_rider)
        return;
    _breath->SetActive(_areas->IsIn(StatusEffect::Frostbite, StatusEffectAreaType::Increase));
    const float side = _rider->LooksLeft() ? -1.0f : 1.0f;
    _breath->SetLocalPosition({_muzzle.x * side, _muzzle.y});
    _breath->SetLocalScale({side, 1});
}
