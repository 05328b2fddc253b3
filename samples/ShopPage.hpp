// Sells for play money, from a catalogue of its own: gems that are used up, and a horse for good. It keeps its own
// record of what the player has, which can be emptied, to see what the store brings back. A banner can be had as well.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/shop/store/StoreRecords.hpp"
#include "samples/Gallery.hpp"

#include <set>

class AdsModule;
class ShopModule;
class UiText;

// What a store needs beside the sample player. Before the scope is composed.
void AddSampleStore(Scope& scope);

class ShopPage : public Component, public IPurchasePayoutHandler
{
public:
    static void Describe(Fields<ShopPage>& fields);

    PurchaseOperation HandlePurchasePayout(const std::string& gameItemId, const std::string& transactionId) override;
    Promise<> WhenPayoutIsSaved() override { return Promise<>::Resolved(); }
    void HandlePurchaseRefused(const std::string& gameItemId, EPurchaseResult why) override;

protected:
    void Start() override;
    void OnDestroy() override;

private:
    Promise<> Open();
    void Press(const std::string& button);
    Promise<> Buy(std::string gameItemId);
    Promise<> Restore();
    void Say(const std::string& line);
    void ShowOwned();

    Needed<ShopModule> _store;
    Needed<AdsModule> _ads;
    Ref<GameObject> _buttons;
    Ref<UiText> _owned, _log;
    std::map<std::string, int> _has; // by the product
    std::set<std::string> _payments; // whose goods he has
    SaidLines _lines{12};
};
