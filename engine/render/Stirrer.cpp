#include "engine/render/Stirrer.hpp"

#include "engine/render/WorldView.hpp"
#include "engine/scene/ComponentTypes.hpp"

void Stirrer::Enter(ComponentTypes& types)
{
    types.Add<Stirrer>("Stirrer");
}
