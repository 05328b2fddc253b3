// Rows with what something can do: the hero, an item, a horse. A picture, a name, a value, and for gear whether that is
// better or worse than what the hero wears.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/StatModifier.hpp"
#include "game/contracts/ids/ItemIds.hpp"

#include <span>

class EquipmentService;
class Localization;
class SettingsAssets;
class UiImage;
class UiText;
struct StatInfo;
struct StatInfoSettings;

class StatVisuals : public Component
{
public:
    static void Describe(Fields<StatVisuals>& fields);

    // For rows that always show the same one of the hero's.
    TrailhandStatId GetTrailhandStatId() const { return _trailhandStatId; }

    void SetActive(bool isActive) { GetObject().SetActive(isActive); }
    void SetStat(const StatInfo& info);
    void SetStatValueText(const std::string& text, bool isAnimated);
    // Against nothing, whatever should be small is better.
    void SetStatComparisonIcon(float current, float offered, bool biggerValueIsBetter);

private:
    Needed<Tweens> _tweens;
    Needed<const Localization> _texts;
    TrailhandStatId _trailhandStatId = TrailhandStatId::None;
    Ref<UiImage> _icon;
    Ref<UiText> _name, _value;
    Ref<GameObject> _better, _worse;
    Tween _punch;
};

// Its rows are filled from the first on, and those that are left over hide.
class StatVisualsListDisplay : public Component
{
public:
    static void Describe(Fields<StatVisualsListDisplay>& fields);
    void Construct() override;

    // With a slot, each is compared with what the hero wears there. With the same list one level up, each says what it
    // would become.
    void Setup(std::span<const InternalStatModifier> stats, ItemSpecificType slot = ItemSpecificType::None,
               std::span<const InternalStatModifier> next = {});

    // Behind those, what somebody who eats or drinks it can do for a while.
    void AddPassing(const StatModifier& modifier, float seconds);
    // How many he has.
    void AddOwned(int amount);

private:
    // The next free row. Null if there is none.
    StatVisuals* AddRow(const StatInfo& info);
    float GetWorn(ItemSpecificType slot, InternalStatId stat) const;

    const StatInfoSettings* _settings = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<const Localization> _texts;
    Needed<EquipmentService> _equipment;
    std::vector<Ref<StatVisuals>> _rows;
    std::size_t _count = 0; // of those that are filled
};
