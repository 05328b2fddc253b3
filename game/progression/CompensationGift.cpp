#include "game/progression/CompensationGift.hpp"

#include "game/config/Config.hpp"
#include "game/config/settings/NewPlayerSettings.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/start/GameLoader.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

void CompensationGift::Initialize()
{
    _loader->AddStartStep([this] { return Give(); });
}

// It is the player's before he reads of it, so that nothing is lost if he leaves at once.
Promise<> CompensationGift::Give()
{
    bool& isDue = _record->shouldGrantProgressWipeCompensationGift;
    if (!isDue)
        co_return;
    const auto& settings = _config->newPlayerSettings;
    RewardCollection goods{
        .currencyRewards = settings.compensationGiftCurrencies, .itemRewards = {}, .abstractRewards = {}};
    for (const ItemId item : settings.compensationGiftItems)
        goods.itemRewards.push_back({item, 1});
    _rewards->Give(goods, {});
    isDue = false;
    const RequestPopupEvent request = OpenPopup(CompensationGiftPopupPayload{goods});
    _events->Ask(request);
    co_await request.hidden;
}
