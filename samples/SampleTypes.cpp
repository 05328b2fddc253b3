#include "samples/SampleTypes.hpp"

#include "engine/scene/Templates.hpp"
#include "samples/Gallery.hpp"
#include "samples/ListPage.hpp"

void AddSampleTypes(ComponentTypes& types)
{
    types.Add<Gallery>("Gallery");
    types.Add<PageLink>("PageLink");
    types.Add<Reporter>("Reporter");
    types.Add<LongList>("LongList");
    types.Add<BringButton>("BringButton");
}
