#include "engine/scene/Scenes.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/analytics/AnalyticsCounters.hpp"
#include "game/analytics/AnalyticsTracker.hpp"
#include "game/analytics/GameAnalyticsData.hpp"
#include "game/app/GameScopes.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/contracts/ServiceOrder.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/core/sound/HapticsService.hpp"
#include "game/core/start/GameLoader.hpp"
#include "game/core/start/SceneLoadingService.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/hero/TrailhandNearEntitiesChecker.hpp"
#include "game/hud/HealthFeedbackController.hpp"
#include "game/hud/HudService.hpp"
#include "game/hud/ToastService.hpp"
#include "game/input/PlayerInputController.hpp"
#include "game/input/WorldTaps.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/CountryServices.hpp"
#include "game/levels/ImpactPause.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"
#include "game/meta/JourneyServices.hpp"
#include "game/meta/PlayerAttentionService.hpp"
#include "game/meta/daily/DailyTasksService.hpp"
#include "game/meta/dialogs/DialogService.hpp"
#include "game/meta/guidance/ArrowHintService.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"
#include "game/meta/guidance/LocationTrackingService.hpp"
#include "game/meta/guidance/PlayerJourneyMarkerController.hpp"
#include "game/meta/journey/HintTutorialService.hpp"
#include "game/meta/journey/MissionRecipe.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/meta/news/NewFeedbackService.hpp"
#include "game/meta/news/NewItemAndRewardFeedbackService.hpp"
#include "game/playerdata/BelongingsServices.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/loot/PopResourcesService.hpp"
#include "game/playerdata/mule/MuleService.hpp"
#include "game/playerdata/save/PlayerDataInitProcessor.hpp"
#include "game/playerdata/save/PlayerSaveSchedulingService.hpp"
#include "game/progression/CompensationGift.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/progression/SkillsService.hpp"
#include "game/progression/StatsService.hpp"
#include "game/progression/StatusEffectsService.hpp"
#include "game/progression/SuppliesService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "game/progression/VendorStoreService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "game/progression/buildings/CurrencyPassiveFarmingService.hpp"
#include "game/progression/buildings/WelcomeBackService.hpp"
#include "game/services/ServicesBinding.hpp"
#include "game/shop/adverts/InterstitialsService.hpp"
#include "game/shop/offers/OffersService.hpp"
#include "game/shop/offers/ShopService.hpp"
#include "game/shop/purchases/MissingGoodsSeller.hpp"
#include "game/shop/purchases/PurchaseService.hpp"
#include "game/world/companions/MuleSpawner.hpp"
#include "game/world/delivery/CattleYardService.hpp"
#include "game/world/items/ItemSpawnerService.hpp"
#include "game/world/places/SnakeOilSellerService.hpp"

void ComposeGameCommon(Scope& scope)
{
    scope.Bind<PlayerDataInitProcessor>(ServiceOrder::NewRecord);
    BindBelongings(scope);
    BindJourney(scope);
    scope.Bind<HapticsService>();
    scope.Bind<MuleService>();
    scope.Bind<LootService>();
    scope.Bind<PopResourcesService>(ServiceOrder::Journey);
    scope.Bind<AnalyticsCounters>();
    scope.Bind<GameAnalyticsData>();
    scope.Bind<PopupService>();
    scope.Bind<GameplayManagementService>();
    scope.Bind<LevelLoadingService, IStartLevel>();
    scope.Bind<GameLoader>();
    scope.Bind<AdventureService>();
    scope.Bind<CommandController>();
    BindCountry(scope);
    scope.Bind<CattleYardService>();
    scope.Bind<HudService>();
    scope.Bind<FlyUIElementService>();
    scope.Bind<ToastService>();
    scope.Bind<HealthFeedbackController>();
    scope.Bind<StatusEffectsService>();
    scope.Bind<SkillsService>(ServiceOrder::Unlocks);
    scope.Bind<StatsService, IStatsService>(ServiceOrder::Stats);
    scope.Bind<TrailhandService, ITrailhandService>();
    scope.Bind<PlayerAttentionService, IPlayerAttention>();
    BindRateMe(scope);
    scope.Bind<NewFeedbackService, INewFeedbackService>();
    scope.Bind<NewItemAndRewardFeedbackService>();
    scope.Bind<CompensationGift>();
    scope.Bind<WelcomeBackService>(); // its start step comes after the gift
    scope.Bind<VendorStoreService>();
    scope.Bind<CurrencyPassiveFarmingService>();
    scope.Bind<BuildingsService>(ServiceOrder::Possessions);
    scope.Bind<CraftersService>(ServiceOrder::Crafters);
    scope.Bind<RecipeGameplayUIService>(ServiceOrder::TrackedRecipe);
    scope.Bind<SuppliesService>();
    scope.Bind<MissionRecipe>();
    scope.Bind<HintTutorialService>(ServiceOrder::Possessions);
    scope.Bind<DialogService>();
    scope.Bind<DailyTasksService>(ServiceOrder::Unlocks);
    scope.Bind<ArrowHintService, IArrowHintService>();
    scope.Bind<LocationMarkerService>();
    scope.Bind<PlayerJourneyMarkerController>();
    scope.Bind<TrailhandNearEntitiesChecker>();
    scope.Bind<ShopService>(ServiceOrder::Unlocks);
    scope.Bind<OffersService>(ServiceOrder::Unlocks);
    scope.Bind<MissingGoodsSeller>();
    scope.Bind<InterstitialsService>(ServiceOrder::Journey);
    scope.Bind<PurchaseService>(ServiceOrder::Last); // its start step is the last
    scope.Bind<AnalyticsTracker>(ServiceOrder::Last);
}

void ComposeGameplayCommon(Scope& scope)
{
    scope.Bind<CullingService>();
    scope.Bind<PlayerInputController>();
    scope.Bind<WorldTaps>();
    scope.Bind<NonPlayerEntityFactory>();
    scope.Bind<PlayerSaveSchedulingService>();
    scope.Bind<LocationTrackingService, ILocationTrackingService>();
    scope.Bind<ImpactPause>();
}

void ComposeLevel(Scope& scope)
{
    scope.Bind<ItemSpawnerService>();
    scope.Bind<MuleSpawner>();
    scope.Bind<SnakeOilSellerService>();
}

void SetCompositions(Scenes& scenes, const GameOptions& options)
{
    scenes.SetComposition(SceneNames::GameCommon, "", [join = options.joinGameCommon](Scope& scope) {
        ComposeGameCommon(scope);
        if (join)
            join(scope);
    });
    for (const char* name : {SceneNames::Intro, SceneNames::SamplePopups})
        scenes.SetComposition(name, SceneNames::GameCommon, [](Scope&) {});
    scenes.SetComposition(SceneNames::GameplayCommon, SceneNames::GameCommon, ComposeGameplayCommon);
    for (const std::string country : {"Prairies", "Mountains", "Desert", "Jungle"})
        for (const char* place : {"Level", "BossArea", "PredatorCaveArea1", "PredatorCaveArea2", "PredatorCaveArea3"})
            scenes.SetComposition(country + place, SceneNames::GameplayCommon, ComposeLevel);
}
