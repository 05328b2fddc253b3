#include "game/contracts/ShopPopups.hpp"

#include "engine/base/Fields.hpp"

void ShopPopupPayload::Describe(Fields<ShopPopupPayload>& fields)
{
    fields.Add<&ShopPopupPayload::shopPopupOpenReason>("shopPopupOpenReason");
    fields.Add<&ShopPopupPayload::shopSection>("shopSection");
}
