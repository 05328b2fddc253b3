// "Thank you kindly!" After a second a tap ends it.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "game/contracts/ShopPopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class CelebrationPopup : public Popup<CelebrationPopupPayload>
{
public:
    static void Describe(Fields<CelebrationPopup>& fields);

    bool CanClose() const override { return _canClose; }

protected:
    void OnShow() override;
    void OnHide() override;

private:
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    Ref<GameObject> _tapToContinue;
    NameIn<Feedbacks> _shots{"ui-purchase"};
    bool _canClose = false;
};
