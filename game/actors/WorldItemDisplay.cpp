#include "game/actors/WorldItemDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/WorldItem.hpp"

void WorldItemDisplay::Describe(Fields<WorldItemDisplay>& fields)
{
    fields.Add<&WorldItemDisplay::_amount>("amount");
    fields.Add<&WorldItemDisplay::_loot>("loot");
}

void WorldItemDisplay::Awake()
{
    _item = &GetObject().Get<WorldItem>();
    _item->amountChanged.AddListener<&WorldItemDisplay::OnAmountChanged>(this);
    _item->landed.AddListener<&WorldItemDisplay::OnLanded>(this);
}

void WorldItemDisplay::OnAmountChanged(int previous)
{
    const int amount = _item->GetStack().amount;
    _amount->SetText(std::to_string(amount));
    _amount->GetObject().SetActive(amount > 1);
    _loot->SetLootable(amount > 0 && !_item->IsDropped());
    if (amount < previous)
        _feedbacks->Play(*this, "item-taken", {.at = GetObject().GetPosition()});
}

void WorldItemDisplay::OnLanded()
{
    _feedbacks->Play(*this, "item-landed", {.at = GetObject().GetPosition(), .object = &GetObject()});
}
