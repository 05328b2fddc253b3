// A place on a screen for a stack of items, and the stack in it, which a finger taps or carries to another place. The
// record says what lies where; the ItemBoard of the screen sees to it that the slots show that.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiPart.hpp"
#include "game/playerdata/record/ItemStack.hpp"
#include "game/ui/UiArrowHint.hpp"

class Draggable;
class Feedbacks;
class ItemsService;
class ItemStackDisplay;
class UIItemSlot;
class UiStates;

// Under a finger it rises. While it is carried it is larger and askew, and the place where it would fall is lit.
class UIItem : public UiPart
{
public:
    static void Describe(Fields<UIItem>& fields);

    void Show(const ItemStack& stack, bool showsLevel);
    void Punch();
    // A red dot: it can be raised by a level.
    void SetReady(bool isReady) { _ready->SetActive(isReady); }
    // An arrow points at it: the player has something to learn.
    void SetHinted(bool isHinted) { _arrow->SetShown(isHinted); }
    Draggable& GetDraggable() const;
    // It shrinks away where it is.
    void Remove();

protected:
    void Awake() override;
    void Update() override;
    void OnDisable() override;

private:
    void OnClicked();
    void Light(UIItemSlot* slot);

    Needed<ItemsService> _items;
    Needed<Clocks> _clocks;
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    bool _wasCarried = false;
    Ref<ItemStackDisplay> _display;
    Ref<GameObject> _face; // what is seen of it
    Ref<GameObject> _ready;
    Ref<UiArrowHint> _arrow;
    Ref<UIItemSlot> _lit;
    Tween _punch;
};

class UIItemSlot : public UiPart
{
public:
    using Base = UIItemSlot;
    static void Describe(Fields<UIItemSlot>& fields);

    Signal<UIItemSlot&> tapped;

    // What lies there by the record.
    virtual ItemStack GetRecord() const { return {}; }
    virtual bool IsWorn() const { return false; }
    // What it shows.
    const ItemStack& GetStack() const { return _stack; }
    bool IsUpToDate() const { return GetRecord() == _stack; }
    void Refresh(bool isAnimated);
    UIItem* GetItem() const { return _item.Get(); }
    // What they show glides from one to the other.
    void Exchange(UIItemSlot& other);

    void SetLit(bool isLit);
    // On screens about gear.
    bool ShowsLevel() const { return _showsLevel; }

protected:
    // It shows something else.
    virtual void OnShown() {}
    void SetLook(std::string look, float itemSize);
    float GetItemSize() const { return _itemSize; }

private:
    void MakeItem();
    void TakeItem(UIItem* item, const ItemStack& stack);

    Needed<Templates> _templates;
    Ref<UiStates> _states; // Lit, and its usual look
    std::string _look = "Plain";
    TemplateName _itemTemplate{"item"};
    float _itemSize = 88;
    bool _showsLevel = false;
    Ref<UIItem> _item;
    ItemStack _stack;
};
