// The one picture of an item stack, in a bag, on a plate, over the game (`item`, `pocket`): its icon, how many from two
// on, and the level of gear. Empty it shows nothing. With an AddressableImage beside its icon it does not wait for that
// to be painted.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/ids/ItemIds.hpp"

class UiImage;
class UiText;
struct ItemRow;

class ItemStackDisplay : public Component
{
public:
    static void Describe(Fields<ItemStackDisplay>& fields);

    // Levels count from 0 and are shown from 1, where the item has more than one.
    void Setup(const ItemRow& item, int amount, int level, bool showsLevel);
    // Without a level: where no more is known than what it is.
    void SetupVisuals(ItemId itemId, int amount);
    void Clear() { SetupVisuals(ItemId::None, 0); }

    void SetAmount(int amount);
    void SetIconAlpha(float alpha);
    void SetActive(bool isActive);

protected:
    void Awake() override;

private:
    Ref<UiImage> _icon;
    Ref<UiText> _amount;
    Ref<GameObject> _levelBadge;
    Ref<UiText> _level;
    bool _isSet = false;
};
