#include "game/screens/shop/OfferPlateDisplay.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/shop/offers/OffersService.hpp"

void OfferPlateDisplay::Describe(Fields<OfferPlateDisplay>& fields)
{
    fields.Add<&OfferPlateDisplay::_offerButton>("offerButton");
    fields.Add<&OfferPlateDisplay::_offerId>("offer");
    fields.Add<&OfferPlateDisplay::_list>("list").Optional();
    fields.Add<&OfferPlateDisplay::_room>("room");
}

void OfferPlateDisplay::Awake()
{
    _offerButton->tapped.AddListener<&OfferPlateDisplay::Open>(this);
    if (_list)
        _listMargin = _list->GetOffsetMin().y;
    ListenTo<AbstractRewardAmountChangedEvent>(*_events, *this, &OfferPlateDisplay::Refresh);
    _offers->GetIsFeatureUnlocked().Bind<&OfferPlateDisplay::Refresh>(this);
}

void OfferPlateDisplay::Refresh()
{
    const bool isOffered = _offers->GetIsFeatureUnlocked().GetValue() && !_offers->IsOfferBought(_offerId);
    GetObject().SetActive(isOffered);
    if (_list)
        _list->SetOffsets({_list->GetOffsetMin().x, _listMargin + (isOffered ? _room : 0)}, _list->GetOffsetMax());
}

void OfferPlateDisplay::Open()
{
    _offers->TryTriggerOffer(_offerId, PurchaseReason::Inventory);
}
