#include "game/playerdata/record/WorldData.hpp"

void BuildingsData::Describe(Fields<BuildingsData>& fields)
{
    using B = BuildingsData;
    fields.Add<&B::buildingsLevel>("BuildingsLevel");
    fields.Add<&B::currencyPassiveFarmingStartDateTime>("CurrencyPassiveFarmingStartDateTime");
    fields.Add<&B::lastWelcomeBackPopupDisplayDateTime>("LastWelcomeBackPopupDisplayDateTime");
    fields.Add<&B::buildingsCurrencyPassiveFarmingStartDateTime>("BuildingsCurrencyPassiveFarmingStartDateTime");
}

void AdventureData::Describe(Fields<AdventureData>& fields)
{
    using A = AdventureData;
    fields.Add<&A::openedBiomeBosses>("OpenedBiomeBosses");
    fields.Add<&A::completedBiomeBosses>("CompletedBiomeBosses");
    fields.Add<&A::bossAttempts>("BossAttempts");
    fields.Add<&A::unlockedFastTravelLocations>("UnlockedFastTravelLocations");
    fields.Add<&A::revealedFastTravelLocations>("RevealedFastTravelLocations");
    fields.Add<&A::snakeOilSellersCooldownFinishDate>("SnakeOilSellersCooldownFinishDate");
    fields.Add<&A::snakeOilSellersUsed>("SnakeOilSellersUsed");
    fields.Add<&A::predatorCaveCooldownFinishDate>("PredatorCaveCooldownFinishDate");
    fields.Add<&A::predatorCaveCurrentLevel>("PredatorCaveCurrentLevel");
    fields.Add<&A::mountainBonfireFreeCooldownFinishDate>("MountainBonfireFreeCooldownFinishDate");
    fields.Add<&A::shortcutGatesVideosWatched>("ShortcutGatesVideosWatched");
    fields.Add<&A::shortcutGatesOpen>("ShortcutGatesOpen");
    fields.Add<&A::predatorCaveVisit>("PredatorCaveVisit");
    fields.Add<&A::wonLuckySpinner>("WonLuckySpinner");
    fields.Add<&A::farePaid>("FarePaid");
}

void RateMeData::Describe(Fields<RateMeData>& fields)
{
    fields.Add<&RateMeData::visitedBiomeIds>("VisitedBiomeIds");
}
