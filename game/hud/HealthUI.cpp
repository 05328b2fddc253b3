#include "game/hud/HealthUI.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/actors/Entity.hpp"
#include "game/hud/EntityLevelUI.hpp"

namespace
{
constexpr float AboveHead = 0.75f, AboveHat = 0.6f;
constexpr float FadeDelay = 0.5f, FadeTime = 0.25f;

// Over the hat, unless his level stands there.
float FindTop(Entity& entity)
{
    Figure* const figure = entity.GetObject().FindInChildren<Figure>();
    if (!figure)
        return entity.GetPosition().y + 1 + AboveHead;
    const float head = figure->GetPoint("head").y + AboveHead;
    return entity.GetObject().Find<EntityLevelUI>() ? head : std::max(head, figure->GetPoint("hat", {0, AboveHat}).y);
}
} // namespace

void HealthUI::Describe(Fields<HealthUI>& fields)
{
    fields.Add<&HealthUI::_look>("look");
    fields.Add<&HealthUI::_bar>("bar");
}

void HealthUI::Follow(Entity& entity)
{
    _entity = &entity;
    _above = FindTop(entity) - entity.GetPosition().y;
    _fade.Stop();
    _look->SetAlpha(1);
    entity.GetHealth().healthChanged.AddListener<&HealthUI::OnHealthChanged>(this);
    entity.GetHealth().maxHealthChanged.AddListener<&HealthUI::OnMaxHealthChanged>(this);
    Refresh();
    LateUpdate();
}

void HealthUI::Refresh()
{
    const int current = _entity->GetHealth().GetCurrentHealth();
    const int most = std::max(_entity->GetHealth().GetMaxHealth(), 1);
    _bar->SetPart(static_cast<float>(current) / static_cast<float>(most));
    _fade.Stop();
    _look->SetAlpha(1);
    if (current >= most)
        _fade = _tweens->Play(
                           *this, [this](float part) { _look->SetAlpha(1 - part); }, FadeTime)
                    .After(FadeDelay)
                    .Then([this] { Leave(); });
}

void HealthUI::LateUpdate()
{
    if (!_entity || !_entity->IsInPlay())
        return Leave();
    GetObject().SetPosition(_entity->GetPosition() + Vector2(0, _above));
}

void HealthUI::Leave()
{
    if (_entity)
    {
        _entity->GetHealth().healthChanged.RemoveListener<&HealthUI::OnHealthChanged>(this);
        _entity->GetHealth().maxHealthChanged.RemoveListener<&HealthUI::OnMaxHealthChanged>(this);
    }
    _entity = nullptr;
    _fade.Stop();
    _pools->Return(GetObject());
}
