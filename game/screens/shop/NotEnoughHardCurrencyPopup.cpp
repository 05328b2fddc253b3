#include "game/screens/shop/NotEnoughHardCurrencyPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/ShopPopups.hpp"

void NotEnoughHardCurrencyPopup::Describe(Fields<NotEnoughHardCurrencyPopup>& fields)
{
    fields.Add<&NotEnoughHardCurrencyPopup::_button>("button");
}

void NotEnoughHardCurrencyPopup::OnShow()
{
    _button->tapped.AddListener<&NotEnoughHardCurrencyPopup::OpenShop>(this);
}

void NotEnoughHardCurrencyPopup::OpenShop()
{
    _events->Ask(OpenPopup(ShopPopupPayload{ShopPopupOpenReason::NotEnoughHardCurrency, ShopSection::CurrencyPacks}));
    Hide();
}
