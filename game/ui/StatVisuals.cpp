#include "game/ui/StatVisuals.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Hop.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/format/ChangeFormatter.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/ui/StatInfoSettings.hpp"

void StatVisuals::Describe(Fields<StatVisuals>& fields)
{
    fields.Add<&StatVisuals::_trailhandStatId>("stat");
    fields.Add<&StatVisuals::_icon>("icon");
    fields.Add<&StatVisuals::_name>("name");
    fields.Add<&StatVisuals::_value>("value");
    fields.Add<&StatVisuals::_better>("better");
    fields.Add<&StatVisuals::_worse>("worse");
}

void StatVisuals::SetStat(const StatInfo& info)
{
    _icon->SetSprite(info.icon.name);
    _name->SetText(_texts->Get(info.name.key));
    for (const Ref<GameObject>& comparison : {_better, _worse})
        if (comparison)
            comparison->SetActive(false);
}

void StatVisuals::SetStatValueText(const std::string& text, bool isAnimated)
{
    _value->SetText(text);
    if (!isAnimated)
        return;
    Hop(_punch, *_tweens, *this, _value->GetObject(), 0.5f, 2, 0.4f);
}

void StatVisuals::SetStatComparisonIcon(float current, float offered, bool biggerValueIsBetter)
{
    if (!_better || !_worse)
        return;
    const bool isAgainstNothing = !biggerValueIsBetter && current <= 0;
    const float gain = biggerValueIsBetter ? offered - current : current - offered;
    _better->SetActive(isAgainstNothing || gain > 0);
    _worse->SetActive(!isAgainstNothing && gain < 0);
}

// --- the list

void StatVisualsListDisplay::Describe(Fields<StatVisualsListDisplay>& fields)
{
    fields.Add<&StatVisualsListDisplay::_rows>("rows");
}

void StatVisualsListDisplay::Construct()
{
    _settings = &_assets->Get<StatInfoSettings>();
}

float StatVisualsListDisplay::GetWorn(ItemSpecificType slot, InternalStatId stat) const
{
    for (const InternalStatModifier& worn :
         _equipment->GetInfo(slot).GetInternalStatModifiers(_equipment->GetLevel(slot)))
        if (worn.internalStatId == stat)
            return worn.modifier;
    return 0;
}

void StatVisualsListDisplay::Setup(std::span<const InternalStatModifier> stats, ItemSpecificType slot,
                                   std::span<const InternalStatModifier> next)
{
    GetObject().SetActive(!stats.empty());
    _count = std::min(stats.size(), _rows.size());
    for (std::size_t i = 0; i < _rows.size(); ++i)
    {
        StatVisuals& row = *_rows[i];
        const StatInfo* const info = i < stats.size() ? _settings->stats.Find(stats[i].internalStatId) : nullptr;
        row.SetActive(info != nullptr);
        if (!info)
            continue;
        const InternalStatModifier& stat = stats[i];
        const bool hasNext = i < next.size() && next[i].internalStatId == stat.internalStatId;
        row.SetStat(*info);
        row.SetStatValueText(
            FormatChange(GetStatVisualValue(*_texts, stat.internalStatId, stat.modifier),
                         hasNext ? GetStatVisualValue(*_texts, stat.internalStatId, next[i].modifier) : ""),
            false);
        if (slot != ItemSpecificType::None)
            row.SetStatComparisonIcon(GetWorn(slot, stat.internalStatId), stat.modifier, info->biggerValueIsBetter);
    }
}

StatVisuals* StatVisualsListDisplay::AddRow(const StatInfo& info)
{
    if (_count >= _rows.size())
        return nullptr;
    StatVisuals& row = *_rows[_count++];
    GetObject().SetActive(true);
    row.SetActive(true);
    row.SetStat(info);
    return &row;
}

void StatVisualsListDisplay::AddOwned(int amount)
{
    if (StatVisuals* const row = AddRow({.icon = {"icon-saddlebag"}, .name = {"STAT_OWNED"}}))
        row->SetStatValueText(std::to_string(amount), false);
}

void StatVisualsListDisplay::AddPassing(const StatModifier& modifier, float seconds)
{
    const StatInfo* const info = _settings->stats.Find(ToInternalStatId(modifier.trailhandStatId));
    StatVisuals* const row = info ? AddRow(*info) : nullptr;
    if (!row)
        return;
    StatModifier written = modifier;
    if (written.trailhandStatId == TrailhandStatId::TotalSpeedMultiplier) // a share, also where it is added
        written.trailhandStatAction = TrailhandStatAction::Mult;
    row->SetStatValueText(
        "+" + GetStatVisualValue(*_texts, written) + " · " + FormatTime(*_texts, seconds, TimeFormat::Static), false);
}
