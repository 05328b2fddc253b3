#include "game/screens/shop/SuperSaddlebagOfferPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/SaddlebagSettings.hpp"
#include "game/core/localization/Localization.hpp"

void SuperSaddlebagOfferPopup::Describe(Fields<SuperSaddlebagOfferPopup>& fields)
{
    fields.Add<&SuperSaddlebagOfferPopup::_descriptionText>("descriptionText");
}

void SuperSaddlebagOfferPopup::OnShow()
{
    OfferPopupBase::OnShow();
    const int slots = _config->saddlebagSettings.saddlebagPremiumOfferSlots;
    _descriptionText->SetText(_texts->Format("OFFER_SUPER_SADDLEBAG_DESCRIPTION", {std::to_string(slots)}));
}
