// How the screens show each country, in the order in which the player comes to them: content/settings/biomes.json.
//
//     settings.Get<BiomeLooks>().looks.Find(BiomeId::Desert)->icon
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/render/SpriteName.hpp"
#include "game/contracts/ids/WorldIds.hpp"

struct BiomeLook
{
    SpriteName icon;
    Colour background;
    Colour uncaughtCattle; // kinds that he has not brought home yet, as silhouettes

    static void Describe(Fields<BiomeLook>& fields);
};

struct BiomeLooks : SettingsAsset
{
    static constexpr SettingsFile File = "biomes";

    OrderedMap<BiomeId, BiomeLook> looks;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<BiomeLooks>& fields);
};
