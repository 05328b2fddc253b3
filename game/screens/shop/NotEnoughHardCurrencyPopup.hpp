// Too few gems. Its button leads to the packs.
#pragma once

#include "game/core/popups/BasePopup.hpp"

class Button;

class NotEnoughHardCurrencyPopup : public BasePopup
{
public:
    static void Describe(Fields<NotEnoughHardCurrencyPopup>& fields);

protected:
    void OnShow() override;

private:
    void OpenShop();

    Needed<EventManager> _events;
    Ref<Button> _button;
};
