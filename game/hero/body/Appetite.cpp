#include "game/hero/body/Appetite.hpp"

#include "game/actors/EntityHealth.hpp"
#include "game/contracts/HeroHurt.hpp"

void Appetite::Update()
{
    const bool isHurt = _health->GetCurrentHealth() < _health->GetMaxHealth();
    if (std::exchange(_isHurt, isHurt) != isHurt)
        _events->Raise(HeroHurtEvent{isHurt});
}
