#include "game/contracts/LuckySpinner.hpp"

#include "engine/base/Fields.hpp"

void LuckySpinnerPopupPayload::Describe(Fields<LuckySpinnerPopupPayload>& fields)
{
    fields.Add<&LuckySpinnerPopupPayload::luckySpinnerId>("spinner");
}
