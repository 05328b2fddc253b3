// The offer of the best horse.
#pragma once

#include "game/screens/shop/OfferPopupBase.hpp"

class SuperHorseOfferPopup : public OfferPopupBase
{
};
