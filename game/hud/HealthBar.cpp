#include "game/hud/HealthBar.hpp"

#include "engine/motion/Figure.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/actors/Entity.hpp"
#include "game/contracts/Cheats.hpp"

namespace
{
constexpr float AboveHead = 0.75f;
constexpr float FadeDelay = 0.5f, FadeTime = 0.25f;
} // namespace

void HealthBar::Enter(ComponentTypes& types)
{
    types.Add<HealthBar>("HealthBar");
}

void HealthBar::Describe(Fields<HealthBar>& fields)
{
    fields.Add<&HealthBar::_look>("look");
    fields.Add<&HealthBar::_bar>("bar");
    fields.Add<&HealthBar::_level>("level");
}

void HealthBar::Construct(ObjectPools& pools, Tweens& tweens, const CheatState& cheats)
{
    _cheats = &cheats;
    _pools = &pools;
    _tweens = &tweens;
}

void HealthBar::Follow(Entity& entity)
{
    _entity = &entity;
    Figure* const figure = entity.GetObject().FindInChildren<Figure>();
    _above = (figure ? figure->GetPoint("head").y - entity.GetPosition().y : 1) + AboveHead;
    _level->SetText("");
    _fade.Stop();
    _look->SetAlpha(1);
    entity.GetHealth().healthChanged.AddListener<&HealthBar::OnHealthChanged>(this);
    OnHealthChanged(0, entity.GetHealth().GetCurrentHealth(), nullptr);
    LateUpdate();
}

void HealthBar::OnHealthChanged(int, int current, Component*)
{
    const int most = std::max(_entity->GetHealth().GetMaxHealth(), 1);
    _bar->SetPart(static_cast<float>(current) / static_cast<float>(most));
    if (_cheats->showsHealth.GetValue())
        _level->SetText(std::to_string(current) + "/" + std::to_string(most));
    _fade.Stop();
    _look->SetAlpha(1);
    if (current >= most)
        _fade = _tweens
                    ->Play(
                        *this, [this](float part) { _look->SetAlpha(1 - part); }, FadeTime)
                    .After(FadeDelay)
                    .Then([this] { Leave(); });
}

void HealthBar::LateUpdate()
{
    if (!_entity || !_entity->IsInPlay())
        return Leave();
    GetObject().SetPosition(_entity->GetPosition() + Vector2(0, _above));
}

void HealthBar::Leave()
{
    if (_entity)
        _entity->GetHealth().healthChanged.RemoveListener<&HealthBar::OnHealthChanged>(this);
    _entity = nullptr;
    _fade.Stop();
    _pools->Return(GetObject());
}
