// Leads to a great offer from another screen, until it is bought.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/ids/EconomyIds.hpp"

class Button;
class OffersService;
class RectTransform;

class OfferPlateDisplay : public Component
{
public:
    static void Describe(Fields<OfferPlateDisplay>& fields);

protected:
    void Awake() override;

private:
    void Refresh();
    void Open();

    Needed<OffersService> _offers;
    Needed<EventManager> _events;
    Ref<Button> _offerButton;
    // Ends above it as long as it is there.
    Ref<RectTransform> _list;
    float _room = 0, _listMargin = 0;
    OfferId _offerId = OfferId::None;
};
