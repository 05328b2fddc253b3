// What a player finds whose progress had to be wiped. It is his already.
#pragma once

#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class RewardList;

class CompensationGiftPopup : public Popup<CompensationGiftPopupPayload>
{
public:
    static void Describe(Fields<CompensationGiftPopup>& fields);

protected:
    void OnShow() override;

private:
    Ref<RewardList> _rewards;
};
