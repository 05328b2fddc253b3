#include "game/ui/StatInfoSettings.hpp"

#include "game/contracts/HeroServices.hpp"
#include "game/core/format/NumberFormatter.hpp"
#include "game/core/localization/Localization.hpp"

#include <cmath>

namespace
{
enum class Writing
{
    None,
    Whole,
    Percent,
    Tenfold, // world units are too coarse for a player
    Plain,
    Seconds
};

Writing WritingOf(InternalStatId stat)
{
    switch (stat)
    {
    case InternalStatId::None:
    case InternalStatId::TotalSpeedMultiplier:
        return Writing::None;
    case InternalStatId::HealthMax:
    case InternalStatId::StaminaMax:
    case InternalStatId::AttackDamage:
    case InternalStatId::MuleSaddlebagCapacity:
    case InternalStatId::HandPower:
    case InternalStatId::AxePower:
    case InternalStatId::PickPower:
    case InternalStatId::LassoPower:
    case InternalStatId::HealthRefill:
        return Writing::Whole;
    case InternalStatId::Speed:
    case InternalStatId::HorseSpeed:
    case InternalStatId::DragCapacity: // so is a cow
        return Writing::Tenfold;
    case InternalStatId::WeaponMagazineSize:
        return Writing::Plain;
    case InternalStatId::WeaponCooldown:
        return Writing::Seconds;
    default:
        return Writing::Percent;
    }
}

// With two decimals at most: sums of percentages are never quite even.
std::string WriteNumber(const Localization& texts, float value)
{
    return FormatNumber(texts, static_cast<float>(std::nearbyint(static_cast<double>(value) * 100) / 100));
}
} // namespace

void StatInfo::Describe(Fields<StatInfo>& fields)
{
    fields.Add<&StatInfo::icon>("icon");
    fields.Add<&StatInfo::name>("name");
    fields.Add<&StatInfo::biggerValueIsBetter>("biggerValueIsBetter");
}

void StatInfoSettings::Describe(Fields<StatInfoSettings>& fields)
{
    fields.Add<&StatInfoSettings::stats>("stats");
}

std::vector<std::string> StatInfoSettings::Validate() const
{
    std::vector<std::string> faults;
    for (const auto& [stat, name] : MembersOf<InternalStatId>())
        if (const StatInfo* const info = stats.Find(stat);
            stat != InternalStatId::None && (!info || info->icon.name.empty() || info->name.key.empty()))
            faults.push_back("the stat " + std::string(name) + " needs an icon and a name");
    return faults;
}

std::string GetStatVisualValue(const Localization& texts, InternalStatId stat, float value, TrailhandStatAction action)
{
    const Writing writing = WritingOf(stat);
    const bool isPercentage = (writing == Writing::Whole || stat == InternalStatId::TotalSpeedMultiplier) &&
                              action == TrailhandStatAction::Mult;
    if (writing == Writing::Percent || isPercentage)
        return WriteNumber(texts, value) + "%";
    switch (writing)
    {
    case Writing::Whole:
        return WriteNumber(texts, std::nearbyint(value));
    case Writing::Tenfold:
        return WriteNumber(texts, value * 10);
    case Writing::Plain:
        return WriteNumber(texts, value);
    case Writing::Seconds:
        return WriteNumber(texts, value) + std::string(texts.Get("TIME_SECOND"));
    default:
        return "";
    }
}

std::string GetStatVisualValue(const Localization& texts, const StatModifier& modifier)
{
    return GetStatVisualValue(texts, ToInternalStatId(modifier.trailhandStatId), modifier.modifier,
                              modifier.trailhandStatAction);
}

std::string GetTrailhandStatVisualValue(const Localization& texts, const IStatsService& stats, TrailhandStatId stat)
{
    switch (stat)
    {
    case TrailhandStatId::ColdResistance:
    case TrailhandStatId::WarmGloves:
    case TrailhandStatId::HorseBlanket:
    case TrailhandStatId::GunOil:
    case TrailhandStatId::DryWood:
        return "";
    case TrailhandStatId::HealthMax:
    case TrailhandStatId::AttackDamage:
    case TrailhandStatId::HandPower:
    case TrailhandStatId::AxePower:
    case TrailhandStatId::PickPower:
    case TrailhandStatId::LassoPower:
        return GetStatVisualValue(texts, ToInternalStatId(stat), std::floor(stats.Get(stat)));
    default:
        return GetStatVisualValue(texts, ToInternalStatId(stat), stats.Get(stat));
    }
}
