#include "game/ui/GameUiTypes.hpp"

#include "engine/scene/GameObject.hpp"
#include "game/ui/ButtonFeedback.hpp"

void AddGameUiTypes(ComponentTypes& types)
{
    types.Add<ButtonFeedback>("ButtonFeedback");
}
