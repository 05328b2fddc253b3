/*
 * Lists the members of the three amount records by name for Fields: an id, an amount with 0 as its
 * lower bound, and a validity worked out from the id.
 */
#include "game/contracts/Amounts.hpp"

#include "engine/base/Fields.hpp"

void CurrencyAmount::Describe(Fields<CurrencyAmount>& fields)
{
    fields.Add<&CurrencyAmount::currency>("Currency");
    fields.Add<&CurrencyAmount::amount>("Amount", AtLeast(0));
    // Computed, as no member holds it; only the currency decides, so 0 of a real currency is still
    // valid.
    fields.AddComputed("IsValid", &CurrencyAmount::IsValid);
}

void ItemAmount::Describe(Fields<ItemAmount>& fields)
{
    fields.Add<&ItemAmount::itemId>("ItemId");
    fields.Add<&ItemAmount::amount>("Amount", AtLeast(0));
    fields.AddComputed("IsValid", &ItemAmount::IsValid);
}

void AbstractRewardAmount::Describe(Fields<AbstractRewardAmount>& fields)
{
    fields.Add<&AbstractRewardAmount::abstractRewardId>("AbstractRewardId");
    fields.Add<&AbstractRewardAmount::amount>("Amount", AtLeast(0));
    fields.AddComputed("IsValid", &AbstractRewardAmount::IsValid);
}
