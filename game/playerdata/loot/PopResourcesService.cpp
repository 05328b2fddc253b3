#include "game/playerdata/loot/PopResourcesService.hpp"

#include "engine/base/Random.hpp"
#include "engine/base/Rounding.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/config/settings/HudSettings.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

void PopResourcesService::Construct()
{
    _events->AddListener<&PopResourcesService::OnGameAction>(this);
}

void PopResourcesService::Initialize()
{
    if (_record->arePopResourcesAvailable)
        WaitToShow();
}

// Its time went on while the phone had put the game away. While its video plays, nothing is due.
void PopResourcesService::OnApplication(ApplicationNotice notice)
{
    if (notice != ApplicationNotice::Resume || !_isVisible.GetValue() || !_next.IsPending() ||
        _info.endDateTime > _time->GetCurrentDateTimeUtc())
        return;
    _isVisible.SetValue(false);
    // The frame knows how late it is, this notice does not yet: counted from it, another would come at once.
    _calls->Replace(_next, *this, Clock::Real, 0, [this] { WaitToShow(); });
}

void PopResourcesService::OnGameAction(const GameActionTriggeredEvent& event)
{
    bool& isAvailable = _record->arePopResourcesAvailable;
    if (isAvailable || event.gameActionId != _config->featureSettings.unlockPopResourcesTrigger)
        return;
    isAvailable = true;
    WaitToShow();
}

void PopResourcesService::WaitToShow()
{
    _calls->Replace(_next, *this, Clock::Real, _config->hudSettings.popResourcesTimeToShow, [this] { TryToShow(); });
}

const PopResourceRow* PopResourcesService::ChooseRow(int level) const
{
    std::vector<const PopResourceRow*> rows;
    for (const PopResourceRow& row : _config->popResources)
        if (row.trailhandLevelMin <= level && (row.trailhandLevelMax <= 0 || row.trailhandLevelMax >= level))
            rows.push_back(&row);
    const auto* const chosen = _random->PickByWeight(rows, [](const PopResourceRow* row) { return row->weight; });
    return chosen ? *chosen : nullptr;
}

std::uint32_t& PopResourcesService::CountShown(const PopResourceRow& row)
{
    return _shown[{row.currency, row.currency == Currency::None ? row.itemId : ItemId::None}];
}

// Without a video, or anything for a hero of this level, it tries again later.
void PopResourcesService::TryToShow()
{
    const int level = _experience->GetLevel();
    const PopResourceRow* const row = _videos->IsAvailable() ? ChooseRow(level) : nullptr;
    if (!row)
        return WaitToShow();

    const auto base = static_cast<float>(row->baseAmount);
    std::uint32_t& shown = CountShown(*row);
    const float byLevel = row->progressionGrowthMultiplier * static_cast<float>(level) * base + base;
    const float amount = row->impressionGrowthMultiplier * static_cast<float>(shown) * base + byLevel;
    const float seconds = _config->hudSettings.popResourcesTimeToHide;
    _info = {row, ToInteger32(RoundHalfToEven(static_cast<double>(amount))),
             _time->GetCurrentDateTimeUtc().AddSeconds(static_cast<double>(seconds))};
    ++shown;
    _calls->Replace(_next, *this, Clock::Real, seconds, [this] { Hide(); });
    _isVisible.SetValue(true);
    _events->Raise(PopResourcesIconAppearedEvent());
}

void PopResourcesService::Hide()
{
    _isVisible.SetValue(false);
    WaitToShow();
}

void PopResourcesService::TryShowRewardedVideo()
{
    if (!_isVisible.GetValue())
        return;
    RewardCollection goods;
    if (_info.row->currency != Currency::None)
        goods.currencyRewards = {{_info.row->currency, _info.amount}};
    if (_info.row->itemId != ItemId::None)
        goods.itemRewards = {{_info.row->itemId, _info.amount}};
    const auto video = _videos->Show("PopResources", goods);
    if (!video)
        return;
    _next.Cancel();
    _events->Raise(PopResourcesClickedEvent{_info});
    video->ended.Finally(*this, [this] { Hide(); });
    video->earned.Then(*this, [this, goods, id = _info.row->id] { Reward(goods, id); }).IgnoreErrors();
}

void PopResourcesService::Reward(const RewardCollection& goods, const std::string& rowId)
{
    _rewards->Give(goods, {RewardChangeReason::PopResources, rowId});
    _events->Ask(OpenPopup(ResourcesClaimPopupPayload{goods, true}));
}
