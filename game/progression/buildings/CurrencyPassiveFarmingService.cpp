#include "game/progression/buildings/CurrencyPassiveFarmingService.hpp"

#include "engine/base/TimeProviderService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/settings/HomeSettings.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/playerdata/Missing.hpp"
#include "game/playerdata/record/WorldData.hpp"

void CurrencyPassiveFarmingService::Construct()
{
    _pauses.changed.AddListener<&CurrencyPassiveFarmingService::Update>(this);
}

void CurrencyPassiveFarmingService::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::Resume)
        Update();
}

// --- the boxes

CurrencyPassiveFarmingService::FarmRef CurrencyPassiveFarmingService::Open(BuildingId building, Vector2 position)
{
    const BuildingRow* const row = _config->buildings.Find(building);
    const auto farm = std::make_shared<CurrencyPassiveFarmingInfo>();
    farm->farmId = NameOf(building);
    farm->buildingId = building;
    farm->currency = row ? row->currencyPassiveFarming : Currency::None;
    farm->position = position;
    if (farm->currency == Currency::None || GetSettings(*farm).maxCurrencyAmount <= 0)
        return nullptr;
    if (!_gems)
    {
        _gems = std::make_shared<CurrencyPassiveFarmingInfo>();
        _gems->farmId = GemFarmId;
        _gems->currency = Currency::HardCurrency;
    }
    std::erase_if(_farms, [](const auto& known) { return known.expired(); });
    _farms.push_back(farm);
    Update();
    return farm;
}

std::vector<CurrencyPassiveFarmingService::FarmRef> CurrencyPassiveFarmingService::GetFarms() const
{
    std::vector<FarmRef> farms;
    for (const auto& known : _farms)
        if (FarmRef farm = known.lock())
            farms.push_back(std::move(farm));
    if (_gems)
        farms.push_back(_gems);
    return farms;
}

CurrencyPassiveFarmingService::Settings
CurrencyPassiveFarmingService::GetSettings(const CurrencyPassiveFarmingInfo& farm) const
{
    const Config& config = *_config;
    if (farm.buildingId == BuildingId::None)
        return {config.homeSettings.gemPassiveFarmingMax, config.homeSettings.gemPassiveFarmingIncomePerMinute};
    const int level = _record->buildingsLevel.Get(farm.buildingId);
    const BuildingUpgradeRow* const row = config.FindLevel(farm.buildingId, level);
    return row ? Settings{row->currencyPassiveFarmingMax, row->currencyPassiveFarmingIncomePerMinute} : Settings();
}

// --- what is in them

// Since when it fills. A moment that has not come yet is left from a calendar that was ahead, and counts as now.
DateTime& CurrencyPassiveFarmingService::GetStart(const CurrencyPassiveFarmingInfo& farm) const
{
    const DateTime now = _calendar->GetCurrentDateTimeUtc();
    DateTime& start = _record->currencyPassiveFarmingStartDateTime[farm.farmId];
    if (start == DateTime() || start > now)
        start = now;
    return start;
}

std::int64_t CurrencyPassiveFarmingService::CountEarned(const CurrencyPassiveFarmingInfo& farm) const
{
    const Settings settings = GetSettings(farm);
    const double minutes = (_calendar->GetCurrentDateTimeUtc() - GetStart(farm)).GetSeconds() / 60;
    return std::min(ToInteger64(minutes * static_cast<double>(settings.incomePerMinute)), settings.maxCurrencyAmount);
}

void CurrencyPassiveFarmingService::Update()
{
    if (!_gems)
        return;
    const auto count = [this](CurrencyPassiveFarmingInfo& farm) {
        if (const std::int64_t earned = CountEarned(farm); earned != farm.currentAmount.GetValue())
            farm.currentAmount.SetValue(earned);
    };
    if (!_pauses.IsHeld())
    {
        for (const auto& known : _farms)
            if (const FarmRef farm = known.lock())
                count(*farm);
        count(*_gems);
    }
    _calls->Replace(_tick, *this, Clock::Real, UpdateCurrencyPassiveFarmingSecondsInterval, [this] { Update(); });
}

std::vector<CurrencyAmount> CurrencyPassiveFarmingService::CountTotals()
{
    Update();
    std::vector<CurrencyAmount> amounts;
    for (const FarmRef& farm : GetFarms())
        if (const std::int64_t amount = farm->currentAmount.GetValue(); amount > 0)
            amounts.push_back({farm->currency, amount});
    return SumUp<&CurrencyAmount::currency>(std::span<const CurrencyAmount>(amounts));
}

// --- taking it out

std::int64_t CurrencyPassiveFarmingService::Collect(std::string_view farmId, RewardChangeReason reason,
                                                    float multiplier)
{
    for (const FarmRef& farm : GetFarms())
        if (farm->farmId == farmId)
            return _events->Together([&] { return Empty(*farm, reason, multiplier); });
    return 0;
}

std::vector<CurrencyAmount> CurrencyPassiveFarmingService::CollectAll(RewardChangeReason reason, float multiplier)
{
    std::vector<CurrencyAmount> paid;
    _events->Together([&] {
        for (const FarmRef& farm : GetFarms())
            if (const std::int64_t amount = Empty(*farm, reason, multiplier); amount > 0)
                paid.push_back({farm->currency, amount});
    });
    return SumUp<&CurrencyAmount::currency>(std::span<const CurrencyAmount>(paid));
}

std::int64_t CurrencyPassiveFarmingService::Empty(CurrencyPassiveFarmingInfo& farm, RewardChangeReason reason,
                                                  float multiplier)
{
    const std::int64_t held = farm.currentAmount.GetValue();
    if (held <= 0)
        return 0;
    const CurrencyAmount paid{farm.currency, ToInteger64(static_cast<float>(held) * multiplier)};
    const RewardChange why{reason, farm.farmId};
    GetStart(farm) = _calendar->GetCurrentDateTimeUtc();
    if (farm.position)
        _events->Ask(GetCurrencyRewardEvent{paid, *farm.position, why});
    else
        _currencies->Change(paid, why);
    farm.currentAmount.SetValue(0);
    farm.collected.Notify();
    _events->Raise(CurrencyPassiveFarmingClaimedEvent{farm.farmId, reason, farm.currency, multiplier});
    return paid.amount;
}

std::optional<DateTime> CurrencyPassiveFarmingService::FindWhenAllAreFull() const
{
    std::optional<DateTime> last;
    for (const FarmRef& farm : GetFarms())
        if (const Settings settings = GetSettings(*farm); settings.incomePerMinute > 0)
        {
            const float minutes = static_cast<float>(settings.maxCurrencyAmount) / settings.incomePerMinute;
            last = std::max(last.value_or(DateTime()), GetStart(*farm) + TimeSpan::FromMinutes(minutes));
        }
    return last > _calendar->GetCurrentDateTimeUtc() ? last : std::nullopt;
}
