// What is known about an animal: its weight, what it pays and what it leaves.
#pragma once

#include "game/contracts/Crafting.hpp"
#include "game/core/popups/BasePopup.hpp"

class AddressableImage;
class CanvasGroup;
class Config;
class CurrencyAmountDisplay;
class Graphic;
class ItemStackDisplay;
class ItemsService;
class Localization;
class LocalizedText;
class LootService;
class SettingsAssets;
class UiText;

class NonPlayerEntityInfoPopup : public Popup<NonPlayerEntityInfoPopupPayload>
{
public:
    // The name of one that this balance does not know.
    static constexpr const char* SomeAnimal = "NOTEBOOK_POPUP_TITLE_CATTLE";

    static void Describe(Fields<NonPlayerEntityInfoPopup>& fields);

protected:
    void OnShow() override;

private:
    Needed<const Config> _config;
    Needed<ItemsService> _itemInfos;
    Needed<LootService> _loot;
    Needed<SettingsAssets> _settings;
    Needed<EventManager> _events;
    Needed<const Localization> _texts;
    Ref<LocalizedText> _name, _description;
    Ref<Graphic> _sky;
    Ref<CanvasGroup> _figure;
    Ref<AddressableImage> _picture;
    Ref<UiText> _weight;
    Ref<CurrencyAmountDisplay> _reward;
    std::vector<Ref<ItemStackDisplay>> _items;
};
