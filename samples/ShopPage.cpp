#include "samples/ShopPage.hpp"

#include "engine/base/Fields.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/sandbox/Sandbox.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/services/ServicesBinding.hpp"
#include "game/services/analytics/Tracker.hpp"
#include "game/services/consent/UserConsentModule.hpp"
#include "game/shop/adverts/AdsModule.hpp"
#include "game/shop/adverts/AdsModuleTracker.hpp"
#include "game/shop/store/DeduZeraTracker.hpp"
#include "game/shop/store/ShopInventory.hpp"
#include "game/shop/store/ShopModule.hpp"

namespace
{
const ShopInventory& GetInventory()
{
    static const ShopInventory inventory(
        {{.gameItemId = "GemsPack1", .pricePoint = "1.99", .appleId = "dustmere.gems.1", .googleId = "dustmere.gems.1"},
         {.gameItemId = "SpecialOffer1",
          .isConsumable = false,
          .pricePoint = "9.99",
          .appleId = "dustmere.offer.cinder",
          .googleId = "dustmere.offer.cinder"}});
    return inventory;
}
} // namespace

void AddSampleStore(Scope& scope)
{
    BindPhoneInboxes(scope);
    BindSandbox(scope, scope.Get<DataFolder>() / "phone");
    scope.Bind<TrackerList>();
    scope.Bind<UserConsentModule>();
    scope.Bind<DeduZeraTracker>();
    scope.Bind<ShopModule>();
    scope.Bind<AdsModuleTracker>();
    scope.Bind<AdsModule>();
}

void ShopPage::Describe(Fields<ShopPage>& fields)
{
    fields.Add<&ShopPage::_buttons>("buttons");
    fields.Add<&ShopPage::_owned>("owned");
    fields.Add<&ShopPage::_log>("log");
}

void ShopPage::Start()
{
    for (Button* const button : _buttons->FindAllInChildren<Button>())
        button->tapped.Listen(*this, [this, name = button->GetObject().GetName()] { Press(name); });
    _store->onBusy.Listen(*this, [this](bool isBusy) { Say(isBusy ? "the store is asked" : "the store is free"); });
    _ads->banner.onAdStartShow.Listen(*this, [this] { Say("a banner shows"); });
    _ads->banner.onAdHide.Listen(*this, [this] { Say("the banner is gone"); });
    _ads->banner.onAdLoadFail.Listen(*this, [this](const std::string& error) { Say("no banner: " + error); });
    _ads->banner.onAdClicked.Listen(*this, [this] { Say("the banner was tapped"); });
    _ads->Start();
    ShowOwned();
    Open().IgnoreErrors();
}

void ShopPage::OnDestroy()
{
    _store->ForgetPayoutHandler();
    _ads->DestroyBanner();
}

Promise<> ShopPage::Open()
{
    _store->SetInventory(GetInventory());
    const auto opened = _store->InitializeAsync(*this);
    const EInitializeResult result = co_await opened;
    Say("the store says " + std::string(NameOf(result)));
    const auto resumed = _store->ResumePurchasesAsync();
    co_await resumed;
}

void ShopPage::Press(const std::string& button)
{
    if (button == "Restore")
        Restore().IgnoreErrors();
    else if (button == "Empty")
    {
        _has.clear();
        _payments.clear();
        ShowOwned();
        Say("the record is empty");
    }
    else if (button == "Banner")
    {
        if (!_ads->IsBannerLoaded())
            _ads->LoadBannerAd(BannerSizes::Smart, BannerPosition::Bottom, "Gallery");
        else
            _ads->IsBannerShowing() ? _ads->HideBanner() : _ads->ShowBanner();
    }
    else
        Buy(button).IgnoreErrors();
}

Promise<> ShopPage::Buy(std::string gameItemId)
{
    const auto& items = _store->GetVerifiedItems();
    const auto item = std::ranges::find(items, gameItemId, &ShopItemData::gameItemId);
    if (item == items.end())
        co_return Say("the store does not sell " + gameItemId);
    const auto bought = _store->PurchaseAsync(*item, "Gallery");
    const PurchaseOperation operation = co_await bought;
    Say(gameItemId + ": " + std::string(NameOf(operation.result)));
}

Promise<> ShopPage::Restore()
{
    const auto restored = _store->RestorePurchasesAsync();
    const RestoreOperation operation = co_await restored;
    Say("restored " + std::to_string(operation.purchases.size()) + ": " + std::string(NameOf(operation.result)));
}

PurchaseOperation ShopPage::HandlePurchasePayout(const std::string& gameItemId, const std::string& transactionId)
{
    PurchaseOperation operation = EPurchaseResult::SUCCESSFUL;
    operation.trackToAmplitude = operation.trackToAdjust = _payments.insert(transactionId).second;
    _has[gameItemId] += operation.trackToAmplitude;
    ShowOwned();
    return operation;
}

void ShopPage::HandlePurchaseRefused(const std::string& gameItemId, EPurchaseResult)
{
    Say(gameItemId + " will not be paid for");
}

void ShopPage::ShowOwned()
{
    std::string text;
    for (const auto& [gameItemId, count] : _has)
        text += (text.empty() ? "" : "\n") + gameItemId + " × " + std::to_string(count);
    _owned->SetText(text.empty() ? "nothing" : text);
}

void ShopPage::Say(const std::string& line)
{
    _log->SetText(_lines.Add(line));
}
