#include "game/shop/store/StoreRecords.hpp"

#include <algorithm>

RestoreOperation::RestoreOperation(std::vector<Purchase> restored) : purchases(std::move(restored))
{
    const bool isAll =
        std::ranges::all_of(purchases, [](const Purchase& purchase) { return purchase.operation.IsSuccessful(); });
    result = isAll ? ERestoreResult::SUCCESSFUL : ERestoreResult::ERROR_SOME_PURCHASES_WERE_NOT_RESTORED;
}
