#include "game/screens/shop/ShopPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Toggle.hpp"
#include "game/config/Config.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/screens/shop/ShopCards.hpp"
#include "game/shop/offers/ShopService.hpp"

#include <algorithm>

// --- settings

void ShopPopupTabData::Describe(Fields<ShopPopupTabData>& fields)
{
    fields.Add<&ShopPopupTabData::shopSection>("section");
    fields.Add<&ShopPopupTabData::tabIconSprite>("icon");
    fields.Add<&ShopPopupTabData::tabNameIdentifier>("name");
}

const ShopPopupTabData* ShopPopupSettings::FindTab(ShopSection section) const
{
    const auto found = std::ranges::find(tabs, section, &ShopPopupTabData::shopSection);
    return found == tabs.end() ? nullptr : &*found;
}

std::vector<std::string> ShopPopupSettings::Validate() const
{
    std::vector<std::string> errors;
    for (const ShopPopupTabData& tab : tabs)
        if (tab.tabIconSprite.name.empty())
            errors.push_back("TabIconSprite is not set");
    for (const auto& [section, name] : MembersOf<ShopSection>())
        if (const auto count = std::ranges::count(tabs, section, &ShopPopupTabData::shopSection); count != 1)
            errors.push_back("The section " + std::string(name) + " has " + std::to_string(count) + " tabs");
    return errors;
}

void ShopPopupSettings::Describe(Fields<ShopPopupSettings>& fields)
{
    fields.Add<&ShopPopupSettings::shopSections>("shopSections");
    fields.Add<&ShopPopupSettings::tabs>("tabs");
}

// --- tabs

void ShopPopupTabButton::Describe(Fields<ShopPopupTabButton>& fields)
{
    fields.Add<&ShopPopupTabButton::_toggle>("toggle");
    fields.Add<&ShopPopupTabButton::_icons>("icons");
    fields.Add<&ShopPopupTabButton::_names>("names");
    fields.Add<&ShopPopupTabButton::_redBadge>("redBadge");
    fields.Add<&ShopPopupTabButton::_newBadge>("newBadge");
}

void ShopPopupTabButton::Setup(const ShopPopupTabData& tab, const Localization& texts, const ShopService& shop,
                               std::function<void()> chosen)
{
    constexpr float ShutAlpha = 0.5f; // nothing is behind it yet
    _section = tab.shopSection;
    GetObject().Get<CanvasGroup>().SetAlpha(_section == ShopSection::None ? ShutAlpha : 1);
    for (const Ref<UiImage>& icon : _icons)
        icon->SetSprite(tab.tabIconSprite.name);
    for (const Ref<UiText>& name : _names)
        name->SetText(texts.Get(tab.tabNameIdentifier.key));
    _toggle->changed.Listen(*this, [this, chosen = std::move(chosen)](bool) {
        SetSelectedState(_isSelected); // a tap alone does not turn it
        if (!_isSelected)
            chosen();
    });
    if (const auto* const isFree = shop.GetRedBadgeActive(_section))
        isFree->Bind(*this, [this](bool is) {
            _isFree = is;
            ShowBadges();
        });
    if (const auto* const isNew = shop.GetNewBadgeActive(_section))
        isNew->Bind(*this, [this](bool is) {
            _isNew = is;
            ShowBadges();
        });
    ShowBadges();
}

void ShopPopupTabButton::SetSelectedState(bool isSelected)
{
    _isSelected = isSelected;
    _toggle->SetOn(isSelected);
}

void ShopPopupTabButton::ShowBadges()
{
    _newBadge->SetActive(_isNew);
    _redBadge->SetActive(_isFree && !_isNew);
}

// --- popup

void ShopPopup::Describe(Fields<ShopPopup>& fields)
{
    fields.Add<&ShopPopup::_tabs>("tabs");
    fields.Add<&ShopPopup::_packsView>("packsView");
    fields.Add<&ShopPopup::_packs>("packs");
    fields.Add<&ShopPopup::_offersView>("offersView");
    fields.Add<&ShopPopup::_offers>("offers");
    fields.Add<&ShopPopup::_moreOffersComingSoon>("moreOffersComingSoon");
    fields.Add<&ShopPopup::_tab>("tab");
    fields.Add<&ShopPopup::_pack>("pack");
    fields.Add<&ShopPopup::_offer>("offer");
    fields.Add<&ShopPopup::_bigOffer>("bigOffer");
    fields.Add<&ShopPopup::_offerColumn>("offerColumn");
}

void ShopPopup::OnShow()
{
    _settings = &_assets->Get<ShopPopupSettings>();
    for (const auto& offer : _shop->GetOffers())
        offer->GetIsActive().Bind<&ShopPopup::OnOfferChanged>(this, false);
    BuildTabs();
    _events->AddListener<&ShopPopup::OnAskedAgain>(this);
}

void ShopPopup::OnAskedAgain(const RequestPopupEvent& request)
{
    const auto* const wanted = std::any_cast<ShopPopupPayload>(&request.payload);
    for (const Ref<ShopPopupTabButton>& tab : _buttons)
        if (wanted && wanted->shopSection != ShopSection::None && tab->GetShopSection() == wanted->shopSection)
            Select(*tab);
}

void ShopPopup::BuildTabs()
{
    for (const ShopSection section : _settings->shopSections)
    {
        const ShopPopupTabData* const tab = _settings->FindTab(section);
        if (!tab)
            continue;
        auto& button = _templates->Create<ShopPopupTabButton>(_tab, _tabs.Get());
        button.Setup(*tab, *_texts, *_shop, [this, &button] { Select(button); });
        _buttons.push_back(Ref<ShopPopupTabButton>(&button));
        const ShopSection wanted = GetPayload().shopSection;
        if (!_selected && (wanted == ShopSection::None || wanted == section))
            Select(button);
    }
}

void ShopPopup::Select(ShopPopupTabButton& tab)
{
    if (_selected.Get() == &tab)
        return;
    const ShopSection section = tab.GetShopSection();
    const std::string_view reason =
        _selected ? NameOf(_selected->GetShopSection()) : NameOf(GetPayload().shopPopupOpenReason);
    _events->Raise(ShopSectionSelectedEvent{section, std::string(reason)});
    if (section == ShopSection::None)
    {
        _events->Ask(ShowToastMessageEvent{"SHOP_POPUP_TAB_LOCKED"});
        return;
    }
    if (_selected)
        _selected->SetSelectedState(false);
    _selected = Ref<ShopPopupTabButton>(&tab);
    tab.SetSelectedState(true);
    _packsView->SetActive(section == ShopSection::CurrencyPacks);
    _offersView->SetActive(section == ShopSection::Offers);
    section == ShopSection::Offers ? BuildOffers() : BuildPacks();
}

// Once; the cards follow their packs.
void ShopPopup::BuildPacks()
{
    if (std::exchange(_hasPacks, true))
        return;
    std::vector<const CurrencyPackRow*> packs;
    for (const CurrencyPackRow& pack : _config->currencyPacks)
        if (_shop->IsForSale(pack.costId))
            packs.push_back(&pack);
    AddEach(std::move(packs), [this](const CurrencyPackRow* pack) {
        _templates->Create<ShopCurrencyPackDisplay>(_pack, _packs.Get()).Setup(*pack);
    });
}

// The newest first. Small ones stand in pairs, one above the other; who has no partner gets a large card.
void ShopPopup::BuildOffers()
{
    _offers->DestroyChildren();
    std::vector<ShopOfferInfo*> offers = _shop->GetActiveOffers();
    std::ranges::stable_sort(offers, [](const ShopOfferInfo* a, const ShopOfferInfo* b) {
        const auto began = std::pair(a->GetActivationDateTime(), b->GetActivationDateTime());
        return began.first != began.second ? began.first > began.second
                                           : a->GetShopOfferSettings().priority < b->GetShopOfferSettings().priority;
    });
    constexpr std::size_t InAColumn = 2;
    const auto isSmall = [](const ShopOfferInfo* offer) {
        return !offer->GetShopOfferSettings().isBigOffer;
    };
    auto smallOnesLeft = static_cast<std::size_t>(std::ranges::count_if(offers, isSmall));
    GameObject* column = nullptr;
    for (ShopOfferInfo* const offer : offers)
    {
        const bool isAlone = smallOnesLeft == 1 && (!column || column->GetChildren().size() == InAColumn);
        const bool isBig = !isSmall(offer) || isAlone;
        smallOnesLeft -= isSmall(offer);
        if (!isBig && (!column || column->GetChildren().size() == InAColumn))
            column = &_templates->Create(_offerColumn, _offers.Get());
        _templates->Create<ShopOfferDisplay>(isBig ? _bigOffer : _offer, isBig ? _offers.Get() : column)
            .Setup(*offer, PurchaseReason::Shop);
    }
    ShowWhetherAnyOffer();
}

// One that is over takes its card away itself.
void ShopPopup::OnOfferChanged(bool isActive)
{
    if (isActive && _selected && _selected->GetShopSection() == ShopSection::Offers)
        BuildOffers();
    else
        ShowWhetherAnyOffer();
}

void ShopPopup::ShowWhetherAnyOffer()
{
    const bool isAny = !_shop->GetActiveOffers().empty();
    _offers->SetActive(isAny);
    _moreOffersComingSoon->SetActive(!isAny);
}
