#include "game/meta/JourneyServices.hpp"

#include "engine/base/Scope.hpp"
#include "game/contracts/ServiceOrder.hpp"
#include "game/meta/DeedSources.hpp"
#include "game/meta/FeaturesService.hpp"
#include "game/meta/GameActionsService.hpp"
#include "game/meta/journey/JourneyTaskRules.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/PlayerExperienceService.hpp"

void BindJourney(Scope& scope)
{
    scope.Bind<LevelProgressionService>();
    scope.Bind<PlayerExperienceService, IExperienceService>(ServiceOrder::Possessions);
    scope.Bind<GameActionsService, IGameActionsService>();
    scope.Bind<DeedSources>();
    scope.Bind<FeaturesService, IFeatures>(ServiceOrder::Unlocks);
    scope.Bind<PlayerJourneyService, IPlayerJourney>(ServiceOrder::Journey);
    scope.Bind<JourneyTaskRules>();
}
