// The offer of the second mule.
#pragma once

#include "game/screens/shop/OfferPopupBase.hpp"

class SuperMuleOfferPopup : public OfferPopupBase
{
};
