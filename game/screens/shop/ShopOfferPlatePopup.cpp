#include "game/screens/shop/ShopOfferPlatePopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/screens/shop/ShopCards.hpp"

void ShopOfferPlatePopup::Describe(Fields<ShopOfferPlatePopup>& fields)
{
    fields.Add<&ShopOfferPlatePopup::_plate>("plate");
    fields.Add<&ShopOfferPlatePopup::_offer>("offer");
    fields.Add<&ShopOfferPlatePopup::_bigOffer>("bigOffer");
}

void ShopOfferPlatePopup::OnShow()
{
    const ShopOfferPlatePopupPayload& payload = GetPayload();
    ShopOfferInfo* const offer = payload.offer ? payload.offer : _shop->FindOffer(payload.offerId);
    if (!offer)
        return Hide();
    const ShopOfferRow& row = offer->GetShopOfferSettings();
    constexpr float SmallOnesAreLarger = 1.4f; // it has the whole screen
    auto& card = _templates->Create<ShopOfferDisplay>(row.isBigOffer ? _bigOffer : _offer, _plate.Get());
    card.Setup(*offer, payload.purchaseReason);
    card.GetObject().SetLocalScale(Vector2(row.isBigOffer ? 1 : SmallOnesAreLarger));
    if (payload.purchaseReason != PurchaseReason::Stables)
        offer->GetIsActive().Bind(
            *this,
            [this](bool isActive) {
                if (!isActive)
                    Hide();
            },
            false);
    _events->Listen<ShopOfferPurchasedEvent>(*this, [this, id = row.id](const ShopOfferPurchasedEvent& event) {
        if (event.offerId == id)
            Hide();
    });
}
