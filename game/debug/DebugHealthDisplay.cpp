#include "game/debug/DebugHealthDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/UiText.hpp"
#include "game/actors/Entity.hpp"

namespace
{
constexpr float BelowTheFeet = 0.35f;
} // namespace

void DebugHealthText::Describe(Fields<DebugHealthText>& fields)
{
    fields.Add<&DebugHealthText::_text>("text");
}

void DebugHealthText::Follow(const Entity& entity)
{
    _entity = &entity;
    _shown = {-1, -1};
    LateUpdate();
}

void DebugHealthText::LateUpdate()
{
    if (!_entity)
        return;
    GetObject().SetPosition(_entity->GetPosition() - Vector2(0, BelowTheFeet));
    const std::pair health(_entity->GetHealth().GetCurrentHealth(), _entity->GetHealth().GetMaxHealth());
    if (std::exchange(_shown, health) != health)
        _text->SetText(std::to_string(health.first) + "/" + std::to_string(health.second));
}

bool DebugHealthDisplay::IsFollowed(const Entity& entity) const
{
    return std::ranges::any_of(_texts, [&](const auto& text) { return text->GetEntity() == &entity; });
}

// Whoever comes into view gets one, and gives it back when he leaves or dies.
void DebugHealthDisplay::Tick()
{
    std::erase_if(_texts, [this](const Ref<DebugHealthText>& text) {
        const bool isOver = !text || !_isShown || !text->GetEntity() || !text->GetEntity()->IsInPlay();
        if (isOver && text)
            _pools->Return(text->GetObject());
        return isOver;
    });
    if (_isShown)
        _world->ForEach<Entity>([this](const Entity& entity) {
            if (!entity.IsInPlay() || IsFollowed(entity))
                return;
            auto& text = _pools->Take("cheat-health", entity.GetPosition()).Get<DebugHealthText>();
            text.Follow(entity);
            _texts.emplace_back(&text);
        });
}
