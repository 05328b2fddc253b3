#include "game/screens/items/EquipmentPopup.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/ScrollView.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/progression/StatsService.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/StatInfoSettings.hpp"
#include "game/ui/StatVisuals.hpp"
#include "game/ui/UiArrowHint.hpp"

void PurchaseSlotSaddlebag::Describe(Fields<PurchaseSlotSaddlebag>& fields)
{
    fields.Add<&PurchaseSlotSaddlebag::_button>("button");
    fields.Add<&PurchaseSlotSaddlebag::_arrow>("arrow");
}

void PurchaseSlotSaddlebag::Awake()
{
    Show();
    const auto* const popup = GetObject().FindInParents<EquipmentPopup>(Search::All);
    _arrow->SetShown(popup && popup->GetPayload().isIntroducingFreeSlot);
    _events->AddListener<&PurchaseSlotSaddlebag::OnUpgraded>(this);
}

void PurchaseSlotSaddlebag::OnUpgraded(const ItemContainerUpgradedEvent&)
{
    Show();
    _arrow->SetShown(false);
    _hasMoved = true;
}

// The new slot may have pushed it below the edge.
void PurchaseSlotSaddlebag::Update()
{
    if (!std::exchange(_hasMoved, false))
        return;
    if (auto* const list = GetObject().FindInParents<ScrollView>())
        list->BringIntoView(GetObject().Get<RectTransform>());
}

void PurchaseSlotSaddlebag::Show()
{
    const Terms terms = _saddlebag->GetSlotTerms();
    _button->SetActive(terms.refusal.IsOk());
    _button->Setup(terms.cost, [this] { _saddlebag->BuySlot(); });
}

void EquipmentStatsDisplay::Describe(Fields<EquipmentStatsDisplay>& fields)
{
    fields.Add<&EquipmentStatsDisplay::_rows>("rows");
}

void EquipmentStatsDisplay::Construct()
{
    _settings = &_assets->Get<StatInfoSettings>();
}

void EquipmentStatsDisplay::Awake()
{
    for (const Ref<StatVisuals>& row : _rows)
    {
        const StatInfo* const info = _settings->stats.Find(ToInternalStatId(row->GetTrailhandStatId()));
        row->SetActive(info && _stats->IsStatActive(row->GetTrailhandStatId()));
        if (info)
            row->SetStat(*info);
        ShowValue(*row, false);
    }
    _events->AddListener<&EquipmentStatsDisplay::OnStatChanged>(this);
}

void EquipmentStatsDisplay::ShowValue(StatVisuals& row, bool isAnimated) const
{
    row.SetStatValueText(GetTrailhandStatVisualValue(*_texts, *_stats, row.GetTrailhandStatId()), isAnimated);
}

void EquipmentStatsDisplay::OnStatChanged(const TrailhandStatChangedEvent& event)
{
    for (const Ref<StatVisuals>& row : _rows)
        if (row->GetTrailhandStatId() == event.statId)
            ShowValue(*row, true);
}
