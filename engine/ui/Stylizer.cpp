#include "engine/ui/Stylizer.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void Stylizer::Enter(ComponentTypes& types)
{
    types.Add<Stylizer, UiPart>("Stylizer");
}
