/*
 * Ties the world map payload to its keys, two of which differ from the names of their members.
 */
#include "game/contracts/Country.hpp"

#include "engine/base/Fields.hpp"

void WorldMapPopupPayload::Describe(Fields<WorldMapPopupPayload>& fields)
{
    fields.Add<&WorldMapPopupPayload::currentLocation>("location");
    fields.Add<&WorldMapPopupPayload::reason>("reason");
    fields.Add<&WorldMapPopupPayload::worldMapTrailhandPositionId>("point");
}
