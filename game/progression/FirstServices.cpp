#include "game/progression/FirstServices.hpp"

#include "game/config/IConfigService.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/NewPlayerSettings.hpp"

namespace
{
// The one in the first pack, whatever else is in it.
ItemId FindFirstLasso(const Config& config)
{
    for (const ItemId item : config.newPlayerSettings.startGameEquipment)
        if (const ItemRow* const row = config.items.Find(item); row && row->itemSpecificType == ItemSpecificType::Lasso)
            return item;
    return ItemId::None;
}
} // namespace

void FirstStatsService::Construct(IConfigService& config)
{
    _config = &config.GetConfig();
}

int FirstStatsService::GetHealthMax() const
{
    return _config->trailhandSettings.healthMax;
}

float FirstStatsService::GetSpeed() const
{
    return _config->trailhandSettings.baseSpeed;
}

float FirstStatsService::GetDragCapacity() const
{
    return _config->trailhandSettings.baseDragCapacity;
}

int FirstStatsService::GetLassoPower() const
{
    float power = 0;
    const auto levels = _config->GetLevels(FindFirstLasso(*_config));
    if (!levels.empty())
        for (const StatModifier& modifier : levels.front()->statModifiers)
            if (modifier.trailhandStatId == TrailhandStatId::LassoPower)
                power += modifier.modifier;
    return static_cast<int>(power);
}

void FirstTrailhandService::Construct(IConfigService& config)
{
    _config = &config.GetConfig();
}

const HorseRow* FirstTrailhandService::GetCurrentHorse() const
{
    return _config->newPlayerSettings.startGameWithHorse ? _config->horses.Find(HorseId::BaseHorse) : nullptr;
}

ItemId FirstTrailhandService::GetCurrentLasso() const
{
    return FindFirstLasso(*_config);
}
