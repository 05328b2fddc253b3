// How the screens show what crafters make: content/settings/crafter-categories.json.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/render/SpriteName.hpp"
#include "game/contracts/ids/EconomyIds.hpp"
#include "game/contracts/ids/ItemIds.hpp"
#include "game/core/localization/TextKey.hpp"

struct CrafterCategoryLook
{
    SpriteName icon;
    TextKey name;

    static void Describe(Fields<CrafterCategoryLook>& fields);
};

// The registers of the notebook: content/settings/item-types.json.
struct ItemTypeSettings : SettingsAsset
{
    static constexpr SettingsFile File = "item-types";

    OrderedMap<ItemType, CrafterCategoryLook> types;

    static void Describe(Fields<ItemTypeSettings>& fields);
};

struct CrafterCategorySettings : SettingsAsset
{
    static constexpr SettingsFile File = "crafter-categories";

    OrderedMap<CrafterCategory, CrafterCategoryLook> categories;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<CrafterCategorySettings>& fields);
};
