// How the dial shows each thing that wears the hero down: content/settings/status-effects.json.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/render/SpriteName.hpp"
#include "game/contracts/StatusEffects.hpp"

struct StatusEffectSettingsData
{
    StatusEffect statusEffect = StatusEffect::None;
    SpriteName uiIcon;
    Colour uiThresholdColour; // of the arc where it begins to hurt

    static void Describe(Fields<StatusEffectSettingsData>& fields);
};

struct StatusEffectSettings : SettingsAsset
{
    static constexpr SettingsFile File = "status-effects";

    std::vector<StatusEffectSettingsData> effects;

    // Null if nobody has said how it looks.
    const StatusEffectSettingsData* Find(StatusEffect effect) const;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<StatusEffectSettings>& fields);
};
