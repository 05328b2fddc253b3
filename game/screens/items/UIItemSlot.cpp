#include "game/screens/items/UIItemSlot.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Hop.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/widgets/Draggable.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/ui/ItemStackDisplay.hpp"

namespace
{
constexpr float PressedScale = 1.1f, CarriedScale = 1.2f, CarriedTilt = 6, LiftSpeed = 16;
}

void UIItem::Describe(Fields<UIItem>& fields)
{
    fields.Add<&UIItem::_display>("display");
    fields.Add<&UIItem::_face>("face");
    fields.Add<&UIItem::_ready>("ready");
    fields.Add<&UIItem::_arrow>("arrow");
}

void UIItem::Awake()
{
    GetDraggable().clicked.AddListener<&UIItem::OnClicked>(this);
}

Draggable& UIItem::GetDraggable() const
{
    return GetObject().Get<Draggable>();
}

void UIItem::Show(const ItemStack& stack, bool showsLevel)
{
    if (const ItemInfo info = _items->GetInfo(stack.itemId))
        _display->Setup(*info.item, stack.amount, stack.level, showsLevel);
    else // the balance does not know it any more
        _display->SetupVisuals(stack.itemId, stack.amount);
}

void UIItem::Punch()
{
    Hop(_punch, *_tweens, *this, *_face, 0.25f, 3, 0.3f);
}

void UIItem::Remove()
{
    constexpr float Time = 0.2f;
    GetDraggable().SetEnabled(false);
    SetReady(false);
    SetHinted(false);
    _punch.Complete();
    _tweens->Play(*this, ScaleTo(*_face, 0), Time, Ease::InBack).On(Clock::Frame).Then([this] {
        GetObject().Destroy();
    });
}

void UIItem::OnClicked()
{
    if (GameObject* const home = GetDraggable().GetHome())
        if (auto* const slot = home->Find<UIItemSlot>())
            slot->tapped.Notify(*slot);
}

void UIItem::Update()
{
    const bool isCarried = GetDraggable().IsCarried();
    if (std::exchange(_wasCarried, isCarried) != isCarried)
        _feedbacks->Play(*this, isCarried ? "ui-lift" : "ui-put");
    GameObject& object = GetObject();
    const float target = isCarried ? CarriedScale : GetDraggable().IsPressed() ? PressedScale : 1;
    const float scale = object.GetLocalScale().x;
    if (!isCarried && scale == target && !_lit)
        return;
    const float part = std::min(_clocks->GetDelta(Clock::Frame) * LiftSpeed, 1.0f);
    const float next = std::abs(scale - target) < 0.005f ? target : Mix(scale, target, part);
    object.SetLocalScale(Vector2(next));
    object.SetLocalRotation(CarriedTilt * (next - 1) / (CarriedScale - 1));

    UIItemSlot* below = nullptr;
    if (isCarried)
        for (const GameObject* const hit : GetScreen().FindAt(object.GetPosition()))
            if (!hit->IsWithin(object))
            {
                below = hit->FindInParents<UIItemSlot>();
                break;
            }
    Light(below);
}

void UIItem::OnDisable()
{
    Light(nullptr);
    UiPart::OnDisable();
}

void UIItem::Light(UIItemSlot* slot)
{
    if (_lit.Get() == slot)
        return;
    if (_lit)
        _lit->SetLit(false);
    _lit = slot;
    if (slot)
        slot->SetLit(true);
}

// --- the slot

void UIItemSlot::Describe(Fields<UIItemSlot>& fields)
{
    fields.Add<&UIItemSlot::_states>("states").Optional();
    fields.Add<&UIItemSlot::_itemTemplate>("item");
    fields.Add<&UIItemSlot::_itemSize>("itemSize");
    fields.Add<&UIItemSlot::_showsLevel>("showsLevel");
}

void UIItemSlot::SetLook(std::string look, float itemSize)
{
    _look = std::move(look);
    _itemSize = itemSize;
    SetLit(false);
}

void UIItemSlot::SetLit(bool isLit)
{
    if (_states)
        _states->SetState(isLit ? std::string_view("Lit") : _look);
}

void UIItemSlot::Refresh(bool isAnimated)
{
    const ItemStack next = GetRecord(), before = std::exchange(_stack, next);
    if (next == before && next.IsEmpty() == !_item)
        return;
    const bool isNew = !_item;
    if (next.IsEmpty())
    {
        _item->Remove();
        _item = nullptr;
    }
    else
    {
        if (isNew)
            MakeItem();
        _item->Show(next, _showsLevel);
        if (isAnimated)
            _item->Punch();
    }
    OnShown();
}

void UIItemSlot::MakeItem()
{
    auto& item = _templates->Create<UIItem>(_itemTemplate, &GetObject());
    if (auto* const popup = GetObject().FindInParents<BasePopup>(Search::All))
        item.GetDraggable().SetCarrier(popup->GetObject());
    TakeItem(&item, _stack);
}

void UIItemSlot::TakeItem(UIItem* item, const ItemStack& stack)
{
    _item = item;
    _stack = stack;
    if (!item)
        return;
    item->GetRectTransform().SetSize(Vector2(_itemSize));
    item->GetDraggable().SetHome(GetObject());
}

void UIItemSlot::Exchange(UIItemSlot& other)
{
    UIItem* const item = _item.Get();
    const ItemStack stack = _stack;
    TakeItem(other._item.Get(), other._stack);
    other.TakeItem(item, stack);
    OnShown();
    other.OnShown();
}
