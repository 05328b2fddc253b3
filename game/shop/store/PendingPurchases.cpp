#include "game/shop/store/PendingPurchases.hpp"

#include "engine/base/Json.hpp"

#include <algorithm>

namespace
{
struct PendingPurchaseList
{
    std::vector<PendingPurchase> list;
    static void Describe(Fields<PendingPurchaseList>& fields) { fields.Add<&PendingPurchaseList::list>("list"); }
};
} // namespace

void PendingPurchase::Describe(Fields<PendingPurchase>& fields)
{
    fields.Add<&PendingPurchase::gameItemId>("m_gameItemId");
    fields.Add<&PendingPurchase::storeItemId>("m_storeItemId");
    fields.Add<&PendingPurchase::placement>("m_placement");
    fields.Add<&PendingPurchase::trackToAmplitude>("m_trackToAmplitude");
    fields.Add<&PendingPurchase::trackToAdjust>("m_trackToAdjust");
}

PendingPurchasesHandler::PendingPurchasesHandler(Preferences& preferences) : _preferences(&preferences)
{
    const std::string text = preferences.GetText(PendingPurchasesPrefsKey, "{}");
    PendingPurchaseList saved;
    Problems problems(PendingPurchasesPrefsKey);
    if (!FromJson(text, saved, problems))
    {
        problems.Log();
        preferences.SetText(PendingPurchasesPrefsKey + std::string(".broken"), text);
    }
    _purchases = std::move(saved.list);
}

bool PendingPurchasesHandler::Add(const PendingPurchase& purchase)
{
    std::erase_if(_purchases, [&](const auto& known) { return known.storeItemId == purchase.storeItemId; });
    _purchases.push_back(purchase);
    if (Save())
        return true;
    _purchases.pop_back();
    return false;
}

void PendingPurchasesHandler::Remove(const std::string& storeItemId)
{
    if (std::erase_if(_purchases, [&](const auto& known) { return known.storeItemId == storeItemId; }))
        Save();
}

const PendingPurchase* PendingPurchasesHandler::Find(const std::string& storeItemId) const
{
    const auto found = std::ranges::find(_purchases, storeItemId, &PendingPurchase::storeItemId);
    return found == _purchases.end() ? nullptr : &*found;
}

bool PendingPurchasesHandler::Save()
{
    _preferences->SetText(PendingPurchasesPrefsKey, ToJson(PendingPurchaseList{_purchases}, Dialect::Record));
    return !_preferences->Flush();
}
