#include "game/screens/shop/CompensationGiftPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/ui/RewardList.hpp"

void CompensationGiftPopup::Describe(Fields<CompensationGiftPopup>& fields)
{
    fields.Add<&CompensationGiftPopup::_rewards>("rewards");
}

void CompensationGiftPopup::OnShow()
{
    _rewards->Show(GetPayload().goods);
}
