#include "game/playerdata/BelongingsServices.hpp"

#include "engine/base/Scope.hpp"
#include "game/config/IConfigService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/ServiceOrder.hpp"
#include "game/playerdata/currencies/PlayerCurrencyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/payment/PaymentService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"

namespace
{
void BindParts(Scope& scope, PlayerData& record)
{
    scope.BindExisting(record);
    const auto bind = [&](auto&... parts) {
        (scope.BindExisting(parts), ...);
    };
    bind(record.progressionData, record.inventoryData, record.analyticsData, record.playerTasksData,
         record.equipmentData, record.itemCraftingData, record.purchaseData, record.hintTutorialData,
         record.buildingsData, record.adventureData, record.settingsData, record.rateMeData, record.shopData,
         record.adsData, record.dailyTasksData);
}
} // namespace

void BindBelongings(Scope& scope)
{
    scope.BindExisting<const Config>(scope.Get<IConfigService>().GetConfig());
    BindParts(scope, scope.Get<IPlayerDataService>().GetPlayerData());
    scope.Bind<PlayerCurrencyService, IPlayerCurrencyService>();
    scope.Bind<ItemsService>();
    scope.Bind<ItemUseService>();
    scope.Bind<EquipmentService>();
    scope.Bind<RewardService>();
    scope.Bind<PaymentService, IPaymentService>();
    scope.Bind<SaddlebagService>(ServiceOrder::Possessions);
    scope.Bind<ItemUpgradesService>();
}
