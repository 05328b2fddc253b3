#include "game/world/buildings/PlaceByBuilding.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/progression/buildings/BuildingsService.hpp"

void PlaceByBuilding::Describe(Fields<PlaceByBuilding>& fields)
{
    fields.Add<&PlaceByBuilding::_building>("building");
    fields.Add<&PlaceByBuilding::_level>("level", AtLeast(1));
    fields.Add<&PlaceByBuilding::_place>("place");
}

void PlaceByBuilding::Awake()
{
    ListenTo<BuildingUpgradedEvent>(*_events, *this, &PlaceByBuilding::Move);
    Move();
}

void PlaceByBuilding::Move()
{
    if (_buildings->GetBuildingLevel(_building) >= _level)
        GetObject().SetLocalPosition(_place);
}
