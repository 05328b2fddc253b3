#include "game/levels/CountryServices.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Scope.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/scene/Scenes.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/Payment.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/FastTravelService.hpp"
#include "game/levels/GoalGateService.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/levels/PredatorCaveService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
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
