#include "game/hero/body/LandEffects.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/GameLevel.hpp"

void LandEffects::Describe(Fields<LandEffects>& fields)
{
    fields.Add<&LandEffects::_rider>("rider");
    fields.Add<&LandEffects::_dust>("dust");
    fields.Add<&LandEffects::_muzzle>("muzzle");
}

void LandEffects::Construct(EventManager& events, Templates& templates)
{
    _templates = &templates;
    events.AddListener<&LandEffects::OnLevelLoaded>(this);
    events.AddListener<&LandEffects::OnAreaEntered>(this);
    events.AddListener<&LandEffects::OnAreaLeft>(this);
}

void LandEffects::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    const LandLight& light = event.gameLevel.GetLight();
    const auto replace = [&](Ref<GameObject>& effect, const TemplateName& name) {
        if (effect)
            effect->Destroy();
        effect = name.name.empty() ? nullptr : &_templates->Create(name.name, &GetObject());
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
    _breath->SetActive(!_coldAreas.empty());
    const float side = _rider->LooksLeft() ? -1.0f : 1.0f;
    _breath->SetLocalPosition({_muzzle.x * side, _muzzle.y});
    _breath->SetLocalScale({side, 1});
}

void LandEffects::OnAreaEntered(const AddStatusEffectAreaEvent& event)
{
    if (event.statusEffect == StatusEffect::Frostbite && event.areaType == StatusEffectAreaType::Increase)
        _coldAreas.push_back(event.source);
}

void LandEffects::OnAreaLeft(const RemoveStatusEffectAreaEvent& event)
{
    std::erase(_coldAreas, event.source);
}
