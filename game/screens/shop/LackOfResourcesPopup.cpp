#include "game/screens/shop/LackOfResourcesPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/CostCell.hpp"

void LackOfResourcesPopup::Describe(Fields<LackOfResourcesPopup>& fields)
{
    fields.Add<&LackOfResourcesPopup::_plate>("plate");
    fields.Add<&LackOfResourcesPopup::_resources>("resources");
    fields.Add<&LackOfResourcesPopup::_resource>("resource");
    fields.Add<&LackOfResourcesPopup::_costButton>("costButton");
    fields.Add<&LackOfResourcesPopup::_about>("about");
    fields.Add<&LackOfResourcesPopup::_usual>("usual");
    fields.Add<&LackOfResourcesPopup::_withPatterns>("withPatterns");
}

void LackOfResourcesPopup::OnShow()
{
    _request = GetPayload().request;
    _size = _plate->GetSizeDelta();
    ShowMissing();
    // He may come back with what he bought in the shop.
    _events->Listen<PopupHideEvent>(*this, [this](const PopupHideEvent& event) {
        if (event.popupId == PopupId::Shop)
            CountAnew();
    });
}

void LackOfResourcesPopup::ShowMissing()
{
    _resources->DestroyChildren();
    int count = 0;
    const auto add = [&](auto id, std::int64_t amount) -> GameObject& {
        ++count;
        auto& cell = _templates->Create<CostCell>(_resource, _resources.Get());
        cell.ShowMissing(NameOf(id), amount);
        return cell.GetObject();
    };
    for (const CurrencyAmount& money : _request.missing.currencyRewards)
        add(money.currency, money.amount);
    for (const ItemAmount& item : _request.missing.itemRewards)
        ExplainWhenTapped(add(item.itemId, item.amount), item.itemId);
    for (const AbstractRewardAmount& reward : _request.missing.abstractRewards)
        add(reward.abstractRewardId, reward.amount);
    _about->SetKey((_request.missing.abstractRewards.empty() ? _usual : _withPatterns).key);
    MakeRoom(static_cast<float>(count));
    _costButton->Setup({.price = {Currency::HardCurrency, _request.price.value_or(0)}}, [this] { Buy(); });
}

// Many widen the window, as far as a tablet allows, and are smaller in it.
void LackOfResourcesPopup::MakeRoom(float count)
{
    constexpr float InFullSize = 3, InWidest = 5, Place = 140, WiderForEach = 86;
    const float wider = WiderForEach * (std::clamp(count, InFullSize, InWidest) - InFullSize);
    _plate->SetSizeDelta(_size + Vector2(wider, 0));
    _resources->SetLocalScale(Vector2((InFullSize * Place + wider) / (std::max(count, InFullSize) * Place)));
}

// Its plate says where it comes from.
void LackOfResourcesPopup::ExplainWhenTapped(GameObject& cell, ItemId item)
{
    auto& button = cell.Get<Button>();
    button.SetEnabled(true);
    button.tapped.Listen(*this, [this, item] { _events->Ask(OpenPopup(ItemInfoPopupPayload{item})); });
}

void LackOfResourcesPopup::CountAnew()
{
    if (_request.countAnew)
        _request.countAnew(_request);
    _request.missing.IsEmpty() ? Hide() : ShowMissing();
}

// Without the gems he is led to the shop, and this waits.
void LackOfResourcesPopup::Buy()
{
    if (!IsHiding() && _request.buy && _request.buy().IsOk())
        Hide();
}
