#include "game/creatures/BrittleCover.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/scene/World.hpp"
#include "game/actors/GameLevel.hpp"

void BrittleCover::Describe(Fields<BrittleCover>& fields)
{
    fields.Add<&BrittleCover::_looks>("looks");
    fields.Add<&BrittleCover::_rubble>("rubble");
    fields.Add<&BrittleCover::_blow>("blow");
}

void BrittleCover::Break()
{
    const bool stands = _blows < _looks.size();
    if (!stands && _rubble.name.empty())
        return;
    GetObject().Get<SpriteRenderer>().SetSprite(stands ? _looks[_blows].name : _rubble.name);
    _feedbacks->Play(*this, _blow, {.at = GetObject().GetPosition()});
    ++_blows;
    if (stands)
        return;
    GetObject().Get<Collider>().SetEnabled(false);
    GetWorld().ForEach<GameLevel>([this](GameLevel& level) { level.UpdatePaths(GetObject()); });
    SetEnabled(false);
}
