// The shop: a row of tabs, below it the packs of money or the offers of these days. It opens on the section that it is
// told, or on its first one.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/render/SpriteName.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/ShopPopups.hpp"
#include "game/core/localization/TextKey.hpp"
#include "game/core/popups/BasePopup.hpp"

class Config;
class Localization;
class ShopService;
class Toggle;
class UiImage;
class UiText;

struct ShopPopupTabData
{
    ShopSection shopSection = ShopSection::None; // None: a place that is still to come
    SpriteName tabIconSprite;
    TextKey tabNameIdentifier;

    static void Describe(Fields<ShopPopupTabData>& fields);
};

// content/settings/shop-popup.json
struct ShopPopupSettings : SettingsAsset
{
    static constexpr SettingsFile File = "shop-popup";

    std::vector<ShopSection> shopSections; // the tabs, from left to right
    std::vector<ShopPopupTabData> tabs;

    // Null for a section without one.
    const ShopPopupTabData* FindTab(ShopSection section) const;
    std::vector<std::string> Validate() const override;
    static void Describe(Fields<ShopPopupSettings>& fields);
};

class ShopPopupTabButton : public Component
{
public:
    static void Describe(Fields<ShopPopupTabButton>& fields);

    void Setup(const ShopPopupTabData& tab, const Localization& texts, const ShopService& shop,
               std::function<void()> chosen);
    ShopSection GetShopSection() const { return _section; }
    void SetSelectedState(bool isSelected);

private:
    void ShowBadges();

    Ref<Toggle> _toggle;
    std::vector<Ref<UiImage>> _icons;
    std::vector<Ref<UiText>> _names;
    Ref<GameObject> _redBadge, _newBadge;
    ShopSection _section = ShopSection::None;
    bool _isFree = false, _isNew = false;
    bool _isSelected = false;
};

class ShopPopup : public Popup<ShopPopupPayload>
{
public:
    static void Describe(Fields<ShopPopup>& fields);

protected:
    void OnShow() override;

private:
    void BuildTabs();
    // Whoever asks for the shop while it is open wants another page of it.
    void OnAskedAgain(const RequestPopupEvent& request);
    void Select(ShopPopupTabButton& tab);
    void BuildPacks();
    void BuildOffers();
    void OnOfferChanged(bool isActive);
    void ShowWhetherAnyOffer();

    Needed<SettingsAssets> _assets;
    Needed<ShopService> _shop;
    Needed<const Config> _config;
    const ShopPopupSettings* _settings = nullptr;
    Needed<Templates> _templates;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;

    Ref<GameObject> _tabs, _packsView, _packs, _offersView, _offers, _moreOffersComingSoon;
    TemplateName _tab, _pack, _offer, _bigOffer, _offerColumn;
    std::vector<Ref<ShopPopupTabButton>> _buttons;
    Ref<ShopPopupTabButton> _selected;
    bool _hasPacks = false;
};
