#include "game/levels/CountryServices.hpp"

#include "engine/base/Scope.hpp"
#include "engine/scene/Scenes.hpp"
#include "game/levels/FastTravelService.hpp"
#include "game/levels/GoalGateService.hpp"
#include "game/levels/PredatorCaveService.hpp"
#include "game/progression/LuckySpinnerService.hpp"
#include "game/progression/TollService.hpp"

void BindCountry(Scope& scope)
{
    scope.Bind<TollService>();
    scope.Bind<PredatorCaveService>();
    scope.Bind<LuckySpinnerService>();
    scope.Bind<GoalGateService>();
    scope.Bind<FastTravelService>();
}
