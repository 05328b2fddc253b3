// Shows what the player was given, which is his already. After a second a tap closes it.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class RewardList;
class UiImage;

class ResourcesClaimPopup : public Popup<ResourcesClaimPopupPayload>
{
public:
    static void Describe(Fields<ResourcesClaimPopup>& fields);

    bool CanClose() const override { return _canClose; }

protected:
    void OnShow() override;

private:
    Needed<Tweens> _tweens;
    Ref<RewardList> _rewards;
    Ref<GameObject> _tapToContinue;
    Ref<UiImage> _background;
    bool _canClose = false;
};
