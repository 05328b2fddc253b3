#include "game/ui/ItemStackDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/config/rows/ItemRows.hpp"

void ItemStackDisplay::Describe(Fields<ItemStackDisplay>& fields)
{
    fields.Add<&ItemStackDisplay::_icon>("icon");
    fields.Add<&ItemStackDisplay::_amount>("amount").Optional();
    fields.Add<&ItemStackDisplay::_levelBadge>("levelBadge").Optional();
    fields.Add<&ItemStackDisplay::_level>("level").Optional();
}

void ItemStackDisplay::Awake()
{
    if (!_isSet)
        Clear();
}

void ItemStackDisplay::Setup(const ItemRow& item, int amount, int level, bool showsLevel)
{
    SetupVisuals(item.itemId, amount);
    if (!_levelBadge || !_level)
        return;
    _levelBadge->SetActive(showsLevel && item.upgrades.size() > 1);
    _level->SetText(std::to_string(level + 1));
}

void ItemStackDisplay::SetupVisuals(ItemId itemId, int amount)
{
    _isSet = true;
    _icon->GetObject().SetActive(itemId != ItemId::None);
    if (auto* const later = _icon->GetObject().Find<AddressableImage>())
        later->Setup(itemId == ItemId::None ? "" : NameOf(itemId));
    else
        _icon->SetSprite(itemId == ItemId::None ? "" : NameOf(itemId));
    SetAmount(amount);
    if (_levelBadge)
        _levelBadge->SetActive(false);
}

void ItemStackDisplay::SetAmount(int amount)
{
    if (_amount)
        _amount->SetText(amount > 1 ? std::to_string(amount) : "");
}

void ItemStackDisplay::SetIconAlpha(float alpha)
{
    _icon->SetAlpha(alpha);
}

void ItemStackDisplay::SetActive(bool isActive)
{
    GetObject().SetActive(isActive);
}
