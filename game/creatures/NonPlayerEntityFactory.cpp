#include "game/creatures/NonPlayerEntityFactory.hpp"

#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/Projectile.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

void NonPlayerEntityFactory::Initialize()
{
    _feedbacks->PrepareAll();
    for (const auto& [id, name] : MembersOf<ProjectileId>())
        if (id != ProjectileId::None)
            _templates->Get(Projectile::GetTemplateName(id));
}

NonPlayerEntity& NonPlayerEntityFactory::Create(NonPlayerEntityId id, int level, Vector2 position, bool isAnimated,
                                                GameObject* parent)
{
    const std::string name = TextOf(id);
    const CreatureRow* const settings = _config->creatures.Find(id);
    if (!settings)
        throw std::runtime_error("No nonPlayerEntitySettings found for NonPlayerEntityId: '" + name + "'");
    if (!_templates->Has(name))
        throw std::runtime_error("Could not instantiate prefab: '" + name + "'");

    GameObject& object = _templates->Create(TemplateName(name), parent, parent ? parent->ToLocal(position) : position);
    auto& creature = object.Get<NonPlayerEntity>();
    creature.Setup(*settings, level);
    if (isAnimated)
        _feedbacks->Play(*this, "appear", {.at = position, .strength = 3 * creature.GetEntityCollider().GetRadius()});
    return creature;
}
