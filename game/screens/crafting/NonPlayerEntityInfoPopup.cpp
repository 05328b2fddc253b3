#include "game/screens/crafting/NonPlayerEntityInfoPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/levels/BiomeLooks.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/ui/ItemStackDisplay.hpp"
#include "game/ui/StatInfoSettings.hpp"

void NonPlayerEntityInfoPopup::Describe(Fields<NonPlayerEntityInfoPopup>& fields)
{
    using P = NonPlayerEntityInfoPopup;
    fields.Add<&P::_name>("name");
    fields.Add<&P::_description>("description");
    fields.Add<&P::_sky>("sky");
    fields.Add<&P::_figure>("figure");
    fields.Add<&P::_picture>("picture");
    fields.Add<&P::_weight>("weight");
    fields.Add<&P::_reward>("reward");
    fields.Add<&P::_items>("items");
}

void NonPlayerEntityInfoPopup::OnShow()
{
    const auto& [kind, biome, isDiscovered] = GetPayload();
    const CreatureRow* const row = _config->creatures.Find(kind);
    const BiomeLook* const look = _settings->Get<BiomeLooks>().looks.Find(biome);
    if (look)
        _sky->SetColour(look->background);
    _figure->SetTint(isDiscovered ? 0.0f : 1.0f, look ? look->uncaughtCattle : Colour());
    _picture->Setup(CattleEntity::GetCattleUIPrefabName(kind));
    _name->SetKey(row ? row->nameIdentifier : SomeAnimal);
    _description->SetKey(row ? row->descriptionIdentifier : "");
    _weight->SetText(
        row ? GetStatVisualValue(*_texts, InternalStatId::DragCapacity, row->dragWeight, TrailhandStatAction::Add)
            : "XX");
    _reward->GetObject().SetActive(row != nullptr);
    if (row)
        _reward->Setup(row->collectReward);

    std::vector<ItemId> leaves = row ? _loot->GetPossibleItems(row->lootSettings) : std::vector<ItemId>();
    std::erase_if(leaves, [this](ItemId item) { return !_itemInfos->GetInfo(item); });
    for (std::size_t i = 0; i < _items.size(); ++i)
    {
        _items[i]->SetActive(i < leaves.size());
        if (i >= leaves.size())
            continue;
        _items[i]->SetupVisuals(leaves[i], 0);
        _items[i]->GetObject().Get<Button>().tapped.Listen(
            *this, [this, item = leaves[i]] { _events->Ask(OpenPopup(ItemInfoPopupPayload{item})); });
    }
}
