// When a price cannot be paid, the player may buy what he lacks: goods for gems, gems in the shop.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ShopPopups.hpp"

class MissingGoodsSeller : public Owner
{
public:
    void Construct() { _events->Take<&MissingGoodsSeller::Sell>(this); }

private:
    void Sell(const SellMissingGoodsRequest& request)
    {
        _events->Ask(request.price ? OpenPopup(LackOfResourcesPopupPayload{request})
                                   : OpenPopup(NotEnoughHardCurrencyPopupPayload{}));
    }

    Needed<EventManager> _events;
};
