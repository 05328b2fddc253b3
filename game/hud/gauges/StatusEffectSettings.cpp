#include "game/hud/gauges/StatusEffectSettings.hpp"

#include "engine/assets/Validation.hpp"

namespace
{
constexpr float LeastSeen = 0.1f; // of its opacity
}

void StatusEffectSettingsData::Describe(Fields<StatusEffectSettingsData>& fields)
{
    fields.Add<&StatusEffectSettingsData::statusEffect>("statusEffect");
    fields.Add<&StatusEffectSettingsData::uiIcon>("uiIcon");
    fields.Add<&StatusEffectSettingsData::uiThresholdColour>("uiThresholdColour");
}

void StatusEffectSettings::Describe(Fields<StatusEffectSettings>& fields)
{
    fields.Add<&StatusEffectSettings::effects>("effects");
}

const StatusEffectSettingsData* StatusEffectSettings::Find(StatusEffect effect) const
{
    const auto found = std::ranges::find(effects, effect, &StatusEffectSettingsData::statusEffect);
    return found == effects.end() ? nullptr : &*found;
}

std::vector<std::string> StatusEffectSettings::Validate() const
{
    std::vector<std::string> faults;
    for (const StatusEffectSettingsData& data : effects)
    {
        if (data.statusEffect == StatusEffect::None)
            faults.emplace_back("an entry needs its statusEffect");
        if (data.uiIcon.name.empty())
            faults.emplace_back("an entry needs its uiIcon");
        if (data.uiThresholdColour.a < LeastSeen)
            faults.emplace_back("a uiThresholdColour is almost transparent: set its opacity");
    }
    const auto doubles = ValidateNoDuplicates(effects, &StatusEffectSettingsData::statusEffect);
    faults.insert(faults.end(), doubles.begin(), doubles.end());
    return faults;
}
