#include "game/screens/items/VendorStorePopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/progression/VendorStoreService.hpp"
#include "game/screens/items/ItemContainerDisplay.hpp"
#include "game/screens/items/UIItemSlot.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/ui/LockBadge.hpp"

namespace
{
const Colour Affordable(1, 0.96f, 0.86f, 1), TooExpensive(0.93f, 0.42f, 0.36f, 1);
}

void VendorStoreSlot::Describe(Fields<VendorStoreSlot>& fields)
{
    fields.Add<&VendorStoreSlot::_price>("price");
    fields.Add<&VendorStoreSlot::_priceText>("priceText");
    fields.Add<&VendorStoreSlot::_lock>("lock");
}

void VendorStoreSlot::Setup(ItemId itemId, VendorId vendor)
{
    _itemId = itemId;
    _vendor = vendor;
    Refresh(false);
    const LevelLock& level = _items->GetInfo(itemId).item->levelLock;
    const bool isLocked = !_levels->IsUnlocked(level);
    GetItem()->GetDraggable().SetLocked(isLocked);
    _price->GetObject().SetActive(!isLocked);
    _lock->Setup(level);
    _lock->SetLockedState(isLocked, false);
    _lock->GetObject().SetSiblingIndex(std::numeric_limits<std::size_t>::max());
    ShowPrice();
    ShowHint();
    ListenTo<CurrencyChangedEvent>(*_events, *this, &VendorStoreSlot::ShowPrice);
    ListenTo<PlayerTaskProgressEvent, ItemAssignedEvent>(*_events, *this, &VendorStoreSlot::ShowHint);
}

void VendorStoreSlot::ShowHint()
{
    GetItem()->SetHinted(_journey->CountWanted(PlayerTaskAction::BuyItem, _itemId) > 0 ||
                         _pins->CountMissing(_itemId) > 0);
}

void VendorStoreSlot::ShowPrice()
{
    const CurrencyAmount price = _store->GetStorePrice(_itemId, _vendor);
    _price->Setup(price);
    _priceText->SetColour(_currencies->GetAmount(price.currency) >= price.amount ? Affordable : TooExpensive);
}

// --- the goods

void VendorStoreItemListDisplay::Describe(Fields<VendorStoreItemListDisplay>& fields)
{
    fields.Add<&VendorStoreItemListDisplay::_cell>("cell");
    fields.Add<&VendorStoreItemListDisplay::_cells>("cells");
}

void VendorStoreItemListDisplay::Add(ItemId itemId, VendorId vendor)
{
    auto& slot = _templates->Create<VendorStoreSlot>(_cell, _cells.Get());
    slot.GetObject().SetName("Good" + std::string(NameOf(itemId)));
    slot.Setup(itemId, vendor);
    slot.tapped.AddListener<&VendorStoreItemListDisplay::OnTapped>(this);
}

void VendorStoreItemListDisplay::OnTapped(UIItemSlot& slot)
{
    _events->Ask(OpenPopup(ItemInfoPopupPayload{slot.GetStack().itemId, ItemInfoPopupMainAction::Buy,
                                                ItemSlot{_store->shownContainer, -1},
                                                static_cast<VendorStoreSlot&>(slot).GetVendor()}));
}

void VendorStoreItemListDisplay::OnDrop(Draggable& dropped, const PointerEvent&)
{
    GameObject* const home = dropped.GetHome();
    if (const auto* const from = home ? home->Find<ItemContainerSlot>() : nullptr)
        _store->Sell(from->GetPlace());
}

// --- the window

void VendorStorePopup::Describe(Fields<VendorStorePopup>& fields)
{
    fields.Add<&VendorStorePopup::_vendorImage>("vendorImage");
    fields.Add<&VendorStorePopup::_vendorName>("vendorName");
    fields.Add<&VendorStorePopup::_goods>("goods");
    fields.Add<&VendorStorePopup::_saddlebagTab>("saddlebagTab");
    fields.Add<&VendorStorePopup::_trunkTab>("trunkTab");
    fields.Add<&VendorStorePopup::_tabs>("tabs");
}

void VendorStorePopup::OnShow()
{
    const VendorId vendor = GetPayload().vendorId;
    _events->Raise(VendorStoreOpenEvent{vendor});
    _oneFinger = BlockInput(*_events, InputType::MultiTouch, "the store is open");
    if (const VendorRow* const row = _store->FindVendor(vendor))
    {
        _vendorImage->SetSprite(row->vendorSprite);
        _vendorName->SetKey(row->vendorIdentifier);
    }
    AddEach(_store->GetGoods(vendor), [this, vendor](ItemId itemId) { _goods->Add(itemId, vendor); });
    _saddlebagTab->tapped.AddListener<&VendorStorePopup::ShowSaddlebag>(this);
    _trunkTab->tapped.AddListener<&VendorStorePopup::ShowTrunk>(this);
    ShowContainer(IsWantedOnlyInTrunk() ? ItemContainerType::Trunk : _store->shownContainer);
}

// What his mission sells has gone home by itself.
bool VendorStorePopup::IsWantedOnlyInTrunk() const
{
    const PlayerTaskRow* const task = _journey->GetCurrentTask();
    const auto isIn = [&](ItemContainerType container) {
        return std::ranges::any_of(task->itemIds,
                                   [&](ItemId itemId) { return _items->GetAmount(container, itemId) > 0; });
    };
    return task && task->playerTaskAction == PlayerTaskAction::SellItem && !isIn(ItemContainerType::Saddlebag) &&
           isIn(ItemContainerType::Trunk);
}

void VendorStorePopup::ShowContainer(ItemContainerType container)
{
    _store->shownContainer = container;
    _tabs->SetState(container);
}
