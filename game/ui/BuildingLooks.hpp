// How the screens show each building: content/settings/buildings.json. Its pictures, a level each, stand in the
// balance.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/render/SpriteName.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Templates.hpp"
#include "game/config/RowName.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class Graphic;

// The plate that it stands on in its window, from a level on until the next entry.
struct BuildingHeader
{
    int level = 0;
    TemplateName plate;
    Colour main, secondary, stats;

    static void Describe(Fields<BuildingHeader>& fields);
};

struct BuildingLook
{
    SpriteName lockIcon; // on the badge of whatever waits for a level of it
    std::vector<BuildingHeader> headers;
    // Of a gate: who lives behind it, and what else is there.
    RowName<"entitySpawnersSettings"> behind;
    SpriteName alsoBehind;

    // Null below the first one.
    const BuildingHeader* FindHeader(int level) const;
    static void Describe(Fields<BuildingLook>& fields);
};

struct BuildingLooks : SettingsAsset
{
    static constexpr SettingsFile File = "buildings";

    OrderedMap<BuildingId, BuildingLook> looks;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<BuildingLooks>& fields);
};

// On the plate: what takes which colour.
class BuildingTitleHeaderBackplate : public Component
{
public:
    static void Describe(Fields<BuildingTitleHeaderBackplate>& fields);

    // Everything keeps its own opacity.
    void SetupBackplateColours(const Colour& main, const Colour& secondary);

private:
    std::vector<Ref<Graphic>> _main, _secondary;
};
