// One offer of the shop alone.
#pragma once

#include "engine/scene/Templates.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/shop/offers/ShopOfferPlate.hpp"
#include "game/shop/offers/ShopService.hpp"

class ShopOfferPlatePopup : public Popup<ShopOfferPlatePopupPayload>
{
public:
    static void Describe(Fields<ShopOfferPlatePopup>& fields);

protected:
    void OnShow() override;

private:
    Needed<ShopService> _shop;
    Needed<Templates> _templates;
    Needed<EventManager> _events;
    Ref<GameObject> _plate;
    TemplateName _offer, _bigOffer;
};
