// The plate shows one offer of the shop alone.
#pragma once

#include "engine/base/Fields.hpp"
#include "game/contracts/ids/EconomyIds.hpp"
#include "game/contracts/ids/PopupId.hpp"

class ShopOfferInfo;

struct ShopOfferPlatePopupPayload
{
    static constexpr PopupId popupId = PopupId::ShopOfferPlate;
    ShopOfferInfo* offer = nullptr; // lives as long as the shop
    PurchaseReason purchaseReason = PurchaseReason::None;
    std::string offerId{}; // names it in a file, to try it out

    static void Describe(Fields<ShopOfferPlatePopupPayload>& fields)
    {
        fields.Add<&ShopOfferPlatePopupPayload::offerId>("offerId");
    }
};
