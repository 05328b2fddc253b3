// The offer of a larger saddlebag. Says how many slots there are in it.
#pragma once

#include "game/screens/shop/OfferPopupBase.hpp"

class Config;
class Localization;
class UiText;

class SuperSaddlebagOfferPopup : public OfferPopupBase
{
public:
    static void Describe(Fields<SuperSaddlebagOfferPopup>& fields);

protected:
    void OnShow() override;

private:
    Needed<const Config> _config;
    Needed<const Localization> _texts;
    Ref<UiText> _descriptionText;
};
